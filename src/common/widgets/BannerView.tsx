import { createRef, type ReactNode } from 'react'
import { BehaviorSubject } from 'rxjs'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { Destroy } from '@/common/events/Destroy.ts'
import { BasePageView } from '@/plugins/base_ui/widgets/BasePageView.tsx'
import { PageController } from '@/plugins/base_ui/widgets/PageController.ts'
import { useLatest } from '@/toolkit/useLatest.ts'
import styles from './BannerView.module.css'

type IndicatorAlignment = 'bottomCenter' | 'bottomRight'

interface BannerOptions extends AppWidgetOptions {
  currentIndex?: number
  indicatorAlignment: IndicatorAlignment
}

/** Pictures or cards, one at a time, that move on by themselves. */
export class BannerView extends AppWidget {
  constructor(
    readonly items: readonly ReactNode[],
    /** In logical pixels, or a length as a style sheet has it. */
    readonly height: number | string,
    readonly options: BannerOptions,
  ) {
    super(options)
  }

  createState() {
    return new BannerViewState()
  }
}

const turnEvery = 3000

class BannerViewState extends AppWidgetState<BannerView> {
  private readonly _area = createRef<HTMLDivElement>()
  private readonly _page = new BehaviorSubject(0)
  private _pageController = new PageController()
  private _timer: ReturnType<typeof setInterval> | undefined
  private _stopped = false

  override initState(): void {
    super.initState()
    this._begin()
    this._startTimer()
    vlAddEventBusListen(this, Destroy, 'destroy', () => {
      this._stopTimer()
      this._stopped = true
    })
  }

  override didUpdateWidget(old: BannerView): void {
    super.didUpdateWidget(old)
    if (old.items.length !== this.widget.items.length) this._begin()
  }

  override dispose(): void {
    this._stopTimer()
    super.dispose()
  }

  private _begin() {
    const { items, options } = this.widget
    const initialPage = Math.max(0, Math.min(options.currentIndex ?? 0, items.length - 1))
    this._pageController = new PageController({ initialPage })
    this._page.next(initialPage)
  }

  private _startTimer() {
    this._stopTimer()
    if (!this._stopped) this._timer = setInterval(() => this._turn(), turnEvery)
  }

  private _stopTimer() {
    clearInterval(this._timer)
  }

  private _turn() {
    const { length } = this.widget.items
    // Nobody sees it while another screen or a dialog lies over it.
    if (length < 2 || this._area.current?.closest('[inert]')) return
    const next = (Math.round(this._pageController.page) + 1) % length
    void this._pageController.animateToPage(next, { duration: 300, curve: 'linear' })
  }

  override build(): ReactNode {
    const { items, height, options } = this.widget
    const start = () => this._startTimer()
    return (
      <div
        ref={this._area}
        className={styles.banner}
        style={{ height }}
        onPointerDown={() => this._stopTimer()}
        onPointerUp={start}
        onPointerCancel={start}
        onPointerLeave={start}
      >
        {BasePageView.builder(this._pageController, (_, index) => items[index], items.length, null, {
          onPageChanged: page => this._page.next(page),
        })}
        {items.length > 1 && (
          <Dots page={this._page} count={items.length} alignment={options.indicatorAlignment} />
        )}
      </div>
    )
  }
}

interface DotsProps {
  page: BehaviorSubject<number>
  count: number
  alignment: IndicatorAlignment
}

function Dots({ page, count, alignment }: DotsProps) {
  const current = useLatest(page)
  return (
    <div className={`${styles.dots} ${styles[alignment]}`}>
      {Array.from({ length: count }, (_, index) => (
        <span key={index} className={`${styles.dot} ${index === current ? styles.current : ''}`} />
      ))}
    </div>
  )
}
