import { BehaviorSubject } from 'rxjs'
import { FrameCallbacks } from '@/toolkit/FrameCallbacks.ts'

/** What the footer of a list says. "ready" loads as soon as the finger lifts. */
export type LoadState = 'idle' | 'ready' | 'loading' | 'failed' | 'noMore'

export interface RefreshFrame {
  onRefresh(): unknown
  onLoad(): unknown
  showTop(): void
}

interface RefreshControllerOptions {
  /** One refresh starts by itself after the first frame of each newly built list. */
  initialRefresh?: boolean
  /** Hears every change of the scroll offset, with what the list is pulled beyond its ends. */
  onPosition?: ((offset: number) => void) | null
}

/** Drives one pull-to-refresh list. Does nothing while the list is not on the screen. */
export class VLRefreshController {
  readonly initialRefresh: boolean
  onPosition: ((offset: number) => void) | null
  readonly refreshing = new BehaviorSubject(false)
  readonly loadState = new BehaviorSubject<LoadState>('idle')
  private frame: RefreshFrame | null = null
  private disposed = false
  private refreshCount = 0
  private markCount = 0
  private beforeReady: LoadState = 'idle'

  constructor({ initialRefresh = false, onPosition = null }: RefreshControllerOptions = {}) {
    this.initialRefresh = initialRefresh
    this.onPosition = onPosition
  }

  /** Shows the header and refreshes, unless a refresh runs. */
  requestRefresh(): void {
    if (!this.frame || this.refreshing.value) return
    this.frame.showTop()
    void this.refresh(this.frame)
  }

  refreshCompleted({ resetFooterState = false } = {}): void {
    this.refreshing.next(false)
    if (resetFooterState) this.loadState.next('idle')
  }

  loadComplete(): void {
    this.mark('idle')
  }

  /** Until the next refresh, a pull-up loads nothing. */
  loadNoData(): void {
    this.mark('noMore')
  }

  loadFailed(): void {
    this.mark('failed')
  }

  dispose(): void {
    this.disposed = true
    this.frame = null
    this.onPosition = null
  }

  // What the list calls.

  attach(frame: RefreshFrame): () => void {
    if (this.disposed) return () => {}
    this.frame = frame
    this.loadState.next('idle')
    const { refreshCount } = this
    if (this.initialRefresh) {
      FrameCallbacks.afterNextFrame(() => {
        if (this.frame === frame && this.refreshCount === refreshCount) void this.refresh(frame)
      })
    }
    return () => {
      if (this.frame !== frame) return
      this.frame = null
      this.refreshing.next(false)
    }
  }

  get canRefresh(): boolean {
    return this.frame !== null && !this.refreshing.value
  }

  /** False while a refresh runs, whose first page would get mixed up with a later one. */
  get canLoad(): boolean {
    return this.canRefresh && ['idle', 'ready', 'failed'].includes(this.loadState.value)
  }

  /** The list is pulled far enough to load, or no longer. */
  setReady(ready: boolean): void {
    const now = this.loadState.value
    if (!this.canLoad || ready === (now === 'ready')) return
    if (ready) this.beforeReady = now
    this.loadState.next(ready ? 'ready' : this.beforeReady)
  }

  async load(): Promise<void> {
    if (!this.frame || !this.canLoad) return
    this.loadState.next('loading')
    const { markCount } = this
    try {
      await this.frame.onLoad()
    } catch (error) {
      if (this.markCount === markCount) this.loadFailed()
      throw error
    }
  }

  private async refresh(frame: RefreshFrame) {
    const count = ++this.refreshCount
    this.refreshing.next(true)
    this.loadState.next('idle')
    try {
      await frame.onRefresh()
    } catch (error) {
      if (this.refreshCount === count) this.refreshCompleted()
      throw error
    }
  }

  /** After the next frame, when a list that was built together with the mark is there to show it. */
  private mark(state: LoadState) {
    this.markCount += 1
    const { refreshCount } = this
    FrameCallbacks.afterNextFrame(() => {
      if (this.frame && this.refreshCount === refreshCount) this.loadState.next(state)
    })
  }
}
