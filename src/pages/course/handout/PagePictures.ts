import type { PdfFile } from '@/platform/PdfFile.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { ChangeNotifier } from '@/toolkit/ChangeNotifier.ts'

/** So many pages before and after the one in view keep their pictures. */
const reach = 2

/** The pictures of a PDF file's pages, drawn for the page in view and the next one. Pages count from 1. */
export class PagePictures extends ChangeNotifier {
  /** Addresses for an `img`; null for a page that could not be drawn. */
  private readonly pictures = new Map<number, string | null>()
  private drawing: AbortController | null = null
  private page = 1

  constructor(
    private readonly file: PdfFile,
    private readonly count: number,
  ) {
    super()
  }

  /** Undefined until it has been drawn. */
  of(page: number): string | null | undefined {
    return this.pictures.get(page)
  }

  /** The pupil has come to rest at the page. */
  showPage(page: number): void {
    this.page = page
    for (const each of [...this.pictures.keys()]) if (Math.abs(each - page) > reach) this.drop(each)
    void this.draw()
  }

  /** Nothing is drawn while the pages move, which would make them stutter. */
  pause(): void {
    this.drawing?.abort()
    this.drawing = null
  }

  retry(page: number): void {
    this.drop(page)
    this.notifyListeners()
    void this.draw()
  }

  dispose(): void {
    this.pause()
    for (const page of [...this.pictures.keys()]) this.drop(page)
    this.file.close()
  }

  private async draw() {
    this.pause()
    const drawing = new AbortController()
    this.drawing = drawing
    const { page, count, pictures, file } = this
    for (const each of [page, page + 1]) {
      if (each > count || pictures.has(each)) continue
      try {
        const picture = await file.drawPage(each, { signal: drawing.signal })
        if (drawing.signal.aborted) return
        pictures.set(each, URL.createObjectURL(picture))
      } catch (error) {
        if (drawing.signal.aborted) return
        VLLog.w('PagePictures', `${each}: ${error}`)
        pictures.set(each, null)
      }
      this.notifyListeners()
    }
  }

  private drop(page: number) {
    const picture = this.pictures.get(page)
    if (picture) URL.revokeObjectURL(picture)
    this.pictures.delete(page)
  }
}
