import type { PDFDocumentLoadingTask, PDFDocumentProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { FileStore } from './FileStore.ts'

interface PictureOptions {
  /** Of the page's own size in points. */
  scale?: number
  /** In pixels, in place of a scale. */
  width?: number
  signal?: AbortSignal
}

/** Web views of cheap phones give no canvas, or an empty one, beyond some size. */
const mostPixels = 8_000_000

/** A larger picture inside a page is left out, since it could take all memory. A scan in print quality has up to 70 million. */
const mostPixelsOfPicture = 100_000_000

/** Fonts, character tables and decoders, of which a file fetches what it needs. The build lays them beside the code. */
const resources = new URL(import.meta.env.DEV ? '/node_modules/pdfjs-dist/' : './pdf/', import.meta.url)
const folder = (name: string) => new URL(`${name}/`, resources).href

const newCanvas = () => document.createElement('canvas')

/** An open PDF file, whose pages are drawn as pictures. The code for it comes with the first one. */
export class PdfFile {
  /** One for all pages: the memory of a new one takes longer to fill than any part of a page to draw. */
  private readonly canvas = newCanvas()

  private constructor(
    private readonly document: PDFDocumentProxy,
    private readonly end: () => void,
  ) {}

  /** Opens a file that the module keeps. Rejects when it is missing or no PDF, and when the signal ends it. */
  static async open(path: string, signal?: AbortSignal): Promise<PdfFile> {
    const [{ getDocument, PDFWorker }, { default: PdfWorker }] = await Promise.all([
      import('pdfjs-dist/legacy/build/pdf.mjs'),
      import('./pdf.worker.ts?worker'),
    ])
    const data = await (await FileStore.read(path))?.arrayBuffer()
    if (!data) throw new Error(`No file at ${path}`)
    signal?.throwIfAborted()
    const port = new PdfWorker()
    // Without its code the worker never answers.
    const lost = new Promise<never>((_, reject) => {
      port.onerror = () => reject(new Error('The worker for PDF files has not come'))
    })
    // Its types know of no port.
    const worker = new PDFWorker(Object({ port }))
    let task: PDFDocumentLoadingTask | null = null
    const end = () => {
      const ending = task?.destroy() ?? Promise.resolve()
      void ending.catch(() => {}).then(() => port.terminate())
    }
    try {
      task = getDocument({
        data,
        worker,
        maxImageSize: mostPixelsOfPicture,
        cMapUrl: folder('cmaps'),
        standardFontDataUrl: folder('standard_fonts'),
        wasmUrl: folder('wasm'),
        iccUrl: folder('iccs'),
      })
      signal?.addEventListener('abort', end, { once: true })
      const document = await Promise.race([task.promise, lost])
      signal?.removeEventListener('abort', end)
      return new PdfFile(document, end)
    } catch (error) {
      end()
      throw error
    }
  }

  get pageCount(): number {
    return this.document.numPages
  }

  /** Draws a page, counted from 1, as a PNG file. Rejects when it can't be drawn. */
  async drawPage(number: number, { scale = 1.5, width, signal }: PictureOptions = {}): Promise<Blob> {
    signal?.throwIfAborted()
    const page = await this.document.getPage(number)
    const { canvas } = this
    try {
      signal?.throwIfAborted()
      const own = page.getViewport({ scale: 1 })
      const wanted = width ? width / own.width : scale
      const most = Math.sqrt(mostPixels / (own.width * own.height))
      const viewport = page.getViewport({ scale: Math.min(wanted, most) })
      // Also takes away what a page has left that was given up halfway.
      canvas.width = Math.round(viewport.width)
      canvas.height = Math.round(viewport.height)
      const drawing = page.render({ canvas, viewport })
      const stop = () => drawing.cancel()
      signal?.addEventListener('abort', stop, { once: true })
      await drawing.promise.finally(() => signal?.removeEventListener('abort', stop))
      const picture = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve))
      if (!picture) throw new Error(`No memory for page ${number}`)
      return picture
    } finally {
      page.cleanup()
    }
  }

  close(): void {
    // Some web views keep the memory of a canvas until it is this small.
    this.canvas.width = 0
    this.canvas.height = 0
    this.end()
  }
}
