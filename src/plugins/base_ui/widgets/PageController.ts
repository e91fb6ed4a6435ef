import { ChangeNotifier } from '@/toolkit/ChangeNotifier.ts'

/** What a pager lets its controller do. Positions are pages. */
export interface PagerHandle {
  readonly position: number
  readonly lastPage: number
  readonly width: number
  jumpTo(page: number): void
  animateTo(page: number, duration: number, curve: string): Promise<void>
}

/** Positions a pager and tells of its moves, the least one too. It belongs to the screen and outlives the pager. */
export class PageController extends ChangeNotifier {
  readonly initialPage: number
  private pager: PagerHandle | null = null
  private rested: number

  constructor({ initialPage = 0 }: { initialPage?: number } = {}) {
    super()
    this.initialPage = initialPage
    this.rested = initialPage
  }

  /** The page under the viewport, with a fraction while it moves. */
  get page(): number {
    return this.pager?.position ?? this.rested
  }

  /** The same in logical pixels. More than `maxScrollExtent` while the last page is pulled further. */
  get offset(): number {
    return this.page * this.viewportDimension
  }

  get maxScrollExtent(): number {
    return (this.pager?.lastPage ?? 0) * this.viewportDimension
  }

  get viewportDimension(): number {
    return this.pager?.width ?? 0
  }

  jumpToPage(page: number): void {
    if (this.pager) this.pager.jumpTo(page)
    else this.rested = page
  }

  /** Ends when the pager rests, also when a finger has stopped it midway. */
  async animateToPage(page: number, { duration = 300, curve = 'ease' } = {}): Promise<void> {
    if (this.pager) await this.pager.animateTo(page, duration, curve)
    else this.rested = page
  }

  /** For the pager only. */
  attach(pager: PagerHandle): () => void {
    this.pager = pager
    return () => {
      if (this.pager !== pager) return
      this.rested = Math.round(pager.position)
      this.pager = null
    }
  }

  /** For the pager only. */
  override notifyListeners(): void {
    super.notifyListeners()
  }
}
