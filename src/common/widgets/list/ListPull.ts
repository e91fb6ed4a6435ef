import type { EdgePullHandlers } from '@/toolkit/watchEdgePull.ts'
import type { VLRefreshController } from './VLRefreshController.ts'

/** How far the finger pulls before its lifting refreshes or loads, in logical pixels. */
const refreshFrom = 90
const loadFrom = 50
/** How far the header and the content give way at the most. */
const headerReach = 120
const contentReach = 70

/** Goes with the finger at first, then less and less. */
const stretch = (way: number, reach: number) => reach * (1 - Math.exp(-way / reach))

/** Moves the header, or the end of the content, with the finger. */
export class ListPull implements EdgePullHandlers {
  private way = 0

  constructor(
    private readonly controller: VLRefreshController,
    private readonly box: HTMLElement,
    private readonly content: HTMLElement,
    private readonly header: HTMLElement,
    private readonly settings: { readonly current: { enablePullUp: boolean } },
  ) {}

  canPull(atTop: boolean): boolean {
    const { controller, settings } = this
    return atTop ? controller.canRefresh : settings.current.enablePullUp && controller.canLoad
  }

  onPull(way: number): void {
    this.way = way
    const down = stretch(Math.max(0, way), headerReach)
    const up = stretch(Math.max(0, -way), contentReach)
    this.header.style.transition = 'none'
    this.header.style.transform = `translateY(${down}px) rotate(${way * 2}deg)`
    this.header.style.opacity = String(Math.min(1, way / refreshFrom))
    this.content.style.transition = 'none'
    this.content.style.transform = up > 0 ? `translateY(${-up}px)` : ''
    this.controller.setReady(-way >= loadFrom)
    this.tell(up - down)
  }

  onRelease(lifted: boolean): void {
    for (const { style } of [this.header, this.content]) {
      style.transition = ''
      style.transform = ''
      style.opacity = ''
    }
    this.tell(0)
    if (lifted && this.way >= refreshFrom) this.controller.requestRefresh()
    if (lifted && this.way <= -loadFrom) void this.controller.load()
    this.controller.setReady(false)
  }

  onScroll(arrived: boolean): void {
    this.tell(0)
    if (arrived && this.canPull(false) && this.controller.loadState.value === 'idle')
      void this.controller.load()
  }

  private tell(pulled: number) {
    this.controller.onPosition?.(this.box.scrollTop + pulled)
  }
}
