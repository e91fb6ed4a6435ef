import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { CommonPageWidget } from '@/common/base/CommonPageWidget.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import type { CommonAppBarState } from '@/common/widgets/CommonAppBar.tsx'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import type { RouteBuilder } from '@/toolkit/Route.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { GlobalKey } from '@/toolkit/Widget.tsx'

/** A screen that loads, fails, is empty or has its content, as its buttons say. */
class LoadingPage extends AppWidget {
  createState() {
    return new LoadingPageState()
  }
}

class LoadingPageState extends AppWidgetStateNetRequest<LoadingPage> {
  private show(status: typeof this.loadDataStatus) {
    this.setState(() => {
      this.loadDataStatus = status
    })
  }

  override build() {
    const actions = (['loading', 'failure', 'empty', 'success'] as const).map(status => (
      <button key={status} type="button" onClick={() => this.show(status)}>
        {status}
      </button>
    ))
    const wait = () => {
      this.show('loading')
      this.showLoading()
      setTimeout(() => this.removeOverlayEntry(), 3000)
    }
    const waiting = (
      <button type="button" onClick={wait}>
        wait
      </button>
    )
    const titleText = '一个很长很长的标题 with a rather long English part'
    return (
      <Scaffold
        appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText })}
        bottomBar={
          <footer style={{ display: 'flex', gap: 20, padding: 30 }}>
            {actions}
            {waiting}
          </footer>
        }
      >
        {this.widgetOfLoadDataStatus({ onTapTry: () => this.show('success') })}
      </Scaffold>
    )
  }

  widgetOfContent() {
    return <p>内容</p>
  }
}

export const loadStates: RouteBuilder = () => new LoadingPage().toElement()

/** Pushes and pops itself, and can be kept open. */
class LifePage extends AppWidget {
  constructor(readonly kept = false) {
    super()
  }

  createState() {
    return new LifePageState()
  }
}

/** What the garbage collector has not taken yet. */
const states: WeakRef<object>[] = []

class LifePageState extends AppWidgetStateNetRequest<LifePage> {
  private done = false

  override initState() {
    super.initState()
    states.push(new WeakRef(this))
    this.bindingPersistentFrame(() => {})
    this.showLoading()
    this.removeOverlayEntry()
  }

  private async pushMany() {
    for (let count = 0; count < 100; count++) {
      const page = new LifePage()
      const popped = page.beingPush(this.context)
      const { navigator } = this.context
      await new Promise(requestAnimationFrame)
      const above = new LifePage().beingPush(this.context)
      await new Promise(requestAnimationFrame)
      navigator.pop()
      await above
      navigator.pop()
      await popped
    }
    this.setState(() => {
      this.done = true
    })
  }

  override build() {
    const page = (
      <Scaffold>
        <div style={{ padding: 60, display: 'grid', gap: 20 }}>
          <button type="button" onClick={() => void new LifePage().beingPush(this.context)}>
            Push
          </button>
          <button type="button" onClick={() => void new LifePage(true).beingPush(this.context)}>
            Push kept
          </button>
          <button type="button" onClick={() => this.vlPop({ pageNames: ['LifePage', '/'] })}>
            Stay
          </button>
          <button type="button" onClick={() => this.vlPop({ pageNames: ['nowhere'], inluded: true })}>
            To the root
          </button>
          <button type="button" onClick={() => void this.pushMany()}>
            Push many
          </button>
          <button type="button" onClick={() => this.setState()}>
            Count
          </button>
          {this.done && <p>Done</p>}
          <output>{states.filter(state => state.deref()).length}</output>
        </div>
      </Scaffold>
    )
    return <VLWillPopScope onWillPop={() => !this.widget.kept}>{page}</VLWillPopScope>
  }

  widgetOfContent() {
    return null
  }
}

export const life: RouteBuilder = () => new LifePage().toElement()

const barKey = new GlobalKey<CommonAppBarState>()

/** The bar turns white as the content scrolls. */
export const commonPage: RouteBuilder = () => (
  <CommonPageWidget
    appBarKey={barKey}
    background={0xfff6f6f6}
    title="随身听"
    titleColor={0xff333333}
    actions={[<b key="mine">我的</b>]}
  >
    <div
      style={{ height: '100%', overflow: 'auto' }}
      onScroll={event => barKey.currentState?.onOpacity(Math.min(1, event.currentTarget.scrollTop / 50))}
    >
      <div style={{ height: 2000, margin: 20, background: '#fff', borderRadius: 12 }} />
    </div>
  </CommonPageWidget>
)
