/*
 * Takes a paged list through refresh, further loads, failure and the end of the data without a
 * server, and adds a long grid in two columns. A pull reaches a handler, which awaits load; load
 * moves the page index and the item count, and the handler tells the refresh controller how it
 * ended. Buttons in the app bar choose the outcome of the next load, and a tap on a row pushes a
 * page for that word.
 */
import { useState } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { KeepAliveWrapper } from '@/common/widgets/KeepAliveWrapper.tsx'
import type { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { VLRefresher } from '@/common/widgets/list/VLRefresher.tsx'
import { ListView } from '@/toolkit/ListView.tsx'
import { PageRoute, type RouteBuilder } from '@/toolkit/Route.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'

/** 45 words in pages of 20. Its buttons say how the next load ends. */
class WordsPage extends AppWidget {
  createState() {
    return new WordsPageState()
  }
}

const total = 45

class WordsPageState extends VLRefresher(AppWidgetStateNetRequest)<WordsPage> {
  private count = 0
  /**
   * load reads this and sets it back, so a plan holds for a single load.
   */
  private next: 'answer' | 'fail' | 'throw' = 'answer'
  private readonly log: string[] = []

  override initState() {
    super.initState()
    this.vlRefresherPageConfig = this.addRefresherPageConfig()
    this.refreshController.onPosition = offset => {
      // The mark goes on the route's element and stays there after the list has sprung back.
      if (offset < -50) this.context.route?.element?.setAttribute('data-pulled', 'down')
    }
    // Nothing has been built yet while initState runs, so the first refresh waits for the first
    // frame.
    this.bindingFirstFrame(() => this.refreshController.requestRefresh())
  }

  private async load(page: number): Promise<boolean> {
    // Taken before the wait, so a plan chosen during the 700 ms counts for the load after this
    // one.
    const { next } = this
    this.next = 'answer'
    this.setState(() => this.log.push(`page${page}`))
    await new Promise(resolve => setTimeout(resolve, 700))
    // Both failures leave before the page index and the count change, so the next pull up asks for
    // the same page again.
    if (next === 'throw') throw new Error('No answer')
    if (next === 'fail') return false
    this.vlRefresherPageConfig.pageIndex = page
    this.setState(() => {
      // With a page size of 20, page 2 gives 40 words and page 3 gives 45, since 60 is cut to the
      // total.
      this.count = Math.min(total, page * this.vlRefresherPageConfig.pageSize)
    })
    return true
  }

  async vlOnRefreshWhenPullDown(controller: VLRefreshController) {
    await this.load(1)
    controller.refreshCompleted()
  }

  override async vlOnLoadWhenPullUp(controller: VLRefreshController) {
    // The page index moves only after a load has succeeded, so + 1 is the first page still to
    // come. load has also updated the count by now: 40 of 45 allows another load, 45 ends the
    // list. A thrown error skips all three answers and goes on to the caller.
    if (!(await this.load(this.vlRefresherPageConfig.pageIndex + 1))) controller.loadFailed()
    else if (this.count < total) controller.loadComplete()
    else controller.loadNoData()
  }

  private open(word: number) {
    const page = () => <Scaffold appBar={AppBarUtils.buildCommonAppBar(this.context)}>Word {word}</Scaffold>
    void this.context.navigator.push(new PageRoute(page))
  }

  /**
   * A count of 0 means that no load has succeeded yet. Rows repeat their sentence 1 to 5 times to
   * get uneven heights: index 1 gives 1 + 7 % 5 = 3, index 2 gives 1 + 14 % 5 = 5.
   */
  widgetOfContent() {
    if (this.count === 0) return this.widgetOfEmpty()
    return (
      <div style={{ padding: 12 }}>
        <ListView
          itemCount={this.count}
          gap={10}
          itemBuilder={index => (
            <button type="button" data-row={index} style={card} onClick={() => this.open(index)}>
              <b>Word {index}</b>
              <br />
              {'单词的意思写在这里。'.repeat(1 + ((index * 7) % 5))}
            </button>
          )}
        />
      </div>
    )
  }

  override build() {
    const plans = (['fail', 'throw'] as const).map(plan => (
      <button
        key={plan}
        type="button"
        style={{ padding: 8 }}
        onClick={() => {
          // Nothing on the screen shows the plan, so no setState is needed.
          this.next = plan
        }}
      >
        {plan}
      </button>
    ))
    return (
      <Scaffold
        background={0xfff6f6f6}
        appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText: '单词', actions: plans })}
        bottomBar={<output style={{ fontSize: 11 }}>{this.log.join(' ')}</output>}
      >
        {this.vlRefresher(this.widgetOfContent(), { enablePullUp: true })}
      </Scaffold>
    )
  }
}

/**
 * Used by the class above as well, which works because rows are built only after the module has
 * been evaluated.
 */
const card = { width: '100%', padding: 16, borderRadius: 12, background: '#fff', textAlign: 'left' } as const

export const paging: RouteBuilder = () => new WordsPage().toElement()

function Tile({ index }: { index: number }) {
  const [taps, setTaps] = useState(0)
  return (
    <button type="button" style={{ ...card, height: 100 }} onClick={() => setTaps(taps + 1)}>
      {index}: {taps}
    </button>
  )
}

/** Only the first tile remembers its taps when it is out of view. */
export const longGrid: RouteBuilder = () => (
  <div data-grid style={{ height: '100%', padding: '40px 16px', overflow: 'auto' }}>
    <ListView
      itemCount={1000}
      columns={2}
      gap={11}
      itemBuilder={index => (
        <KeepAliveWrapper keepAlive={index === 0}>
          <Tile index={index} />
        </KeepAliveWrapper>
      )}
    />
  </div>
)
