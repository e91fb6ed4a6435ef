import { Component, type ReactNode } from 'react'
import { type BuildContext, ScopeContext } from './BuildContext.ts'

/** A key that also gives access to the state of the widget that carries it. */
export class GlobalKey<S extends WidgetState = WidgetState> {
  private static count = 0
  readonly id = `global-${++GlobalKey.count}`
  currentState: S | null = null
}

export type WidgetKey = GlobalKey | string | number

export interface WidgetOptions {
  /** A widget with another key gets a new state. */
  key?: WidgetKey
}

/** What a screen or a larger view is given. Its life is in the state that it creates. */
export abstract class StatefulWidget {
  readonly key: WidgetKey | undefined

  constructor(options: WidgetOptions = {}) {
    this.key = options.key
  }

  abstract createState(): WidgetState

  /** The widget as an element of a tree of views. */
  toElement(): ReactNode {
    const { key } = this
    return <HostedWidget key={key instanceof GlobalKey ? key.id : key} widget={this} />
  }
}

/** The life of one widget: `initState` before the first `build`, `dispose` when it leaves the tree. */
export abstract class WidgetState<W extends StatefulWidget = StatefulWidget> {
  private _host: WidgetHost | null = null
  private _widget: W | null = null

  get widget(): W {
    if (!this._widget) throw new Error(`${this.constructor.name} has no widget yet`)
    return this._widget
  }

  get mounted(): boolean {
    return this._host !== null
  }

  get context(): BuildContext {
    if (!this._host) throw new Error(`${this.constructor.name} is no longer on the screen`)
    return this._host.context
  }

  initState(): void {}

  /** Runs once after `initState`, when `context` leads to the route of the screen. */
  didChangeDependencies(): void {}

  didUpdateWidget(_oldWidget: W): void {}

  abstract build(): ReactNode

  dispose(): void {}

  /** Applies the change and draws again. Does nothing once the state has been disposed. */
  setState(change?: () => void): void {
    if (!this._host) return
    change?.()
    this._host.rebuild()
  }

  /** For the host of the widget only. */
  attach(host: WidgetHost, widget: W): void {
    this._host = host
    this._widget = widget
  }

  /** For the host of the widget only. */
  detach(): void {
    this._host = null
  }
}

interface HostProps {
  widget: StatefulWidget
}

const classIds = new WeakMap<object, number>()
let classCount = 0

function classIdOf(widget: StatefulWidget): number {
  const id = classIds.get(widget.constructor) ?? ++classCount
  classIds.set(widget.constructor, id)
  return id
}

/** Remakes the state when another class of widget takes the place. */
function HostedWidget({ widget }: HostProps) {
  return <WidgetHost key={classIdOf(widget)} widget={widget} />
}

class WidgetHost extends Component<HostProps> {
  static override contextType = ScopeContext
  declare context: BuildContext
  private hosted: WidgetState
  private committed = false
  private stale = false

  constructor(props: HostProps, context: BuildContext) {
    super(props)
    this.context = context
    this.hosted = this.begin()
    // A view that has not been shown yet is dropped without a word when something beside it fails to draw.
    queueMicrotask(() => {
      if (!this.committed) this.end()
    })
  }

  rebuild() {
    if (this.committed) this.forceUpdate()
    else this.stale = true
  }

  override componentDidMount() {
    this.committed = true
    if (!this.hosted.mounted) this.hosted = this.begin()
    else if (!this.stale) return
    this.forceUpdate()
  }

  override componentDidUpdate(previous: HostProps) {
    if (previous.widget !== this.props.widget) this.bindKey()
  }

  override componentWillUnmount() {
    this.committed = false
    this.end()
  }

  override render() {
    this.stale = false
    const { widget } = this.props
    if (widget !== this.hosted.widget) {
      const old = this.hosted.widget
      this.hosted.attach(this, widget)
      this.hosted.didUpdateWidget(old)
    }
    return this.hosted.build()
  }

  private begin(): WidgetState {
    this.hosted = this.props.widget.createState()
    this.hosted.attach(this, this.props.widget)
    this.bindKey()
    this.hosted.initState()
    this.hosted.didChangeDependencies()
    return this.hosted
  }

  private end() {
    if (!this.hosted.mounted) return
    try {
      this.hosted.dispose()
    } finally {
      // What a state has started looks at this to know that it is over.
      this.hosted.detach()
      const { key } = this.props.widget
      if (key instanceof GlobalKey && key.currentState === this.hosted) key.currentState = null
    }
  }

  private bindKey() {
    const { key } = this.props.widget
    if (key instanceof GlobalKey) key.currentState = this.hosted
  }
}
