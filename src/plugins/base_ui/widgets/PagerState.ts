import type { PageController, PagerHandle } from './PageController.ts'
import { PageMotion } from './PageMotion.ts'
import { ScrollPhysics } from './ScrollPhysics.ts'
import type { DragHandlers } from './usePageDrag.ts'

export interface PageCallbacks {
  /** At once when another page lies in the middle, so perhaps several times in one drag. */
  onPageChanged?: ((page: number) => void) | undefined
  /** Also when something inside a page begins to scroll. */
  onPageStartChanged?: ((page: number) => void) | undefined
  /** Once the pager rests, on another page or on the same. */
  onPageEndChanged?: ((page: number) => void) | undefined
  onPageEndChangedBetween?: ((from: number, to: number) => void) | undefined
}

export interface PagerSettings {
  /** Null when there is no last page. */
  itemCount: number | null
  physics: ScrollPhysics | null
  callbacks: PageCallbacks
}

const settleCurve = 'cubic-bezier(0.2, 0.7, 0.3, 1)'
/** How steeply that curve begins, so that a page leaves the finger at the finger's speed. */
const settleStart = 3.5
const shortestSettle = 120
/** Widths a millisecond, from which on a short swipe turns the page. */
const flickSpeed = 0.0004
/** Content that has not scrolled for so long has come to rest. */
const scrollRest = 150

const usualPhysics = new ScrollPhysics()

const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most)

/** How far a page follows that is pulled beyond the end by so many widths. */
const rubber = (pull: number) => Math.sign(pull) * (1 - 1 / (Math.abs(pull) * 0.55 + 1))

/** Where a pager stands, how the finger moves it, and what it tells its screen. */
export class PagerState implements PagerHandle, DragHandlers {
  private readonly motion: PageMotion
  private area: HTMLElement | null = null
  private settings: PagerSettings = { itemCount: null, physics: null, callbacks: {} }
  private currentPage: number
  private lastReportedPage: number
  private startPage: number | null = null
  private dragStart = 0
  private built = ''

  constructor(
    private readonly controller: PageController,
    private readonly redraw: () => void,
  ) {
    const { page } = controller
    this.currentPage = page
    this.lastReportedPage = page
    this.motion = new PageMotion(page, {
      onStart: () => this.started(),
      onUpdate: () => this.moved(),
      onEnd: () => this.ended(),
    })
  }

  attach(area: HTMLElement, track: HTMLElement): () => void {
    this.area = area
    this.motion.attach(track)
    let resting: ReturnType<typeof setTimeout> | undefined
    const onScroll = ({ target }: Event) => {
      // Browsers shift even this to bring a focused field into view.
      if (target === area) area.scrollTo(0, 0)
      if (target === area) return
      if (resting === undefined) this.started()
      clearTimeout(resting)
      resting = setTimeout(() => {
        resting = undefined
      }, scrollRest)
    }
    area.addEventListener('scroll', onScroll, { capture: true, passive: true })
    const detach = this.controller.attach(this)
    return () => {
      clearTimeout(resting)
      area.removeEventListener('scroll', onScroll, { capture: true })
      detach()
      this.motion.attach(null)
      // The screen hears no more of a page that is still on its way.
      this.settings = { ...this.settings, callbacks: {} }
    }
  }

  /** Takes over what the last build of the screen has given. */
  update(settings: PagerSettings): void {
    this.settings = settings
    // A last page that is only pulled further lies less than half a page off.
    if (Math.round(this.position) <= this.lastPage) return
    this.motion.correct(this.lastPage)
    this.currentPage = this.position
    this.lastReportedPage = this.position
    this.redraw()
  }

  get position(): number {
    return this.motion.position
  }

  /** Page 0 also while there is none: the pager has to rest somewhere. */
  get lastPage(): number {
    return Math.max(0, (this.settings.itemCount ?? Number.POSITIVE_INFINITY) - 1)
  }

  get width(): number {
    return this.area?.clientWidth ?? 0
  }

  /** The pages of which something can be seen: one at rest, two on the way. */
  get seen(): { first: number; last: number } {
    return { first: Math.floor(this.position + 0.001), last: Math.ceil(this.position - 0.001) }
  }

  jumpTo(page: number): void {
    const target = clamp(page, 0, this.lastPage)
    if (target === this.position) return
    this.motion.begin()
    this.motion.moveTo(target)
    this.motion.end()
  }

  animateTo(page: number, duration: number, curve: string): Promise<void> {
    return this.motion.animateTo(clamp(page, 0, this.lastPage), duration, curve)
  }

  onStart(): boolean {
    if (!this.physics.traits.scrollable) return false
    this.dragStart = this.position
    this.motion.begin()
    return true
  }

  onMove(way: number): void {
    const { scrollable, bounces } = this.physics.traits
    if (!scrollable) return
    const wanted = this.physics.reach(this.dragStart - way, this.position)
    const inside = clamp(wanted, 0, this.lastPage)
    this.motion.moveTo(bounces ? inside + rubber(wanted - inside) : inside)
  }

  onEnd(speed: number): void {
    const { scrollable, settleTime } = this.physics.traits
    const flick = scrollable && Math.abs(speed) > flickSpeed ? -Math.sign(speed) / 2 : 0
    const wanted = clamp(Math.round(this.position + flick), 0, this.lastPage)
    const target = Math.round(this.physics.reach(wanted, this.position))
    const way = Math.abs(target - this.position)
    if (way === 0) {
      this.motion.end()
      return
    }
    const duration = clamp((way * settleStart) / Math.abs(speed), shortestSettle, settleTime)
    void this.motion.animateTo(target, duration, settleCurve)
  }

  private get physics(): ScrollPhysics {
    return this.settings.physics ?? usualPhysics
  }

  private started() {
    this.startPage = this.currentPage
    this.settings.callbacks.onPageStartChanged?.(this.currentPage)
  }

  private moved() {
    const built = JSON.stringify(this.seen)
    if (built !== this.built) this.redraw()
    this.built = built
    this.controller.notifyListeners()
    this.currentPage = Math.round(this.position)
    if (this.currentPage === this.lastReportedPage) return
    this.lastReportedPage = this.currentPage
    this.settings.callbacks.onPageChanged?.(this.currentPage)
  }

  private ended() {
    const from = this.startPage ?? this.currentPage
    const to = this.currentPage
    const { onPageEndChanged, onPageEndChangedBetween } = this.settings.callbacks
    onPageEndChanged?.(to)
    onPageEndChangedBetween?.(from, to)
    this.startPage = null
  }
}
