import { DioDownloadManager } from '@/common/tools/DioDownloadManager.ts'
import { FileStore } from '@/platform/FileStore.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { ChangeNotifier } from '@/toolkit/ChangeNotifier.ts'
import type { CourseCatalogModel } from '../model/CourseCatalogModel.ts'

export type HandoutState =
  /** The lesson has no handout. */
  | { kind: 'none' }
  /** The progress goes from 0 to 1, and is null while nobody knows it. */
  | { kind: 'loading'; progress: number | null }
  | { kind: 'ready'; path: string }
  | { kind: 'failed'; message: string }

/** The PDF that comes with a lesson, downloaded once. */
export class Handout extends ChangeNotifier {
  lesson: CourseCatalogModel | null = null
  state: HandoutState = { kind: 'loading', progress: null }
  private request = new AbortController()

  get url(): string {
    return this.lesson?.pdfUrl.trim() ?? ''
  }

  /** Changes to another lesson; the download for the one before ends. */
  show(lesson: CourseCatalogModel | null): void {
    if (lesson === this.lesson) return
    this.lesson = lesson
    void this.load()
  }

  async load(): Promise<void> {
    this.dispose()
    this.request = new AbortController()
    const { url, request } = this
    const { signal } = request
    const publish = (state: HandoutState) => {
      if (signal.aborted) return
      this.state = state
      this.notifyListeners()
    }
    publish(url ? { kind: 'loading', progress: null } : { kind: 'none' })
    if (!url) return
    try {
      const path = await DioDownloadManager.share.cacheAudio(url, {
        folder: 'course_pdf',
        cancelToken: request,
        onReceiveProgress: (received, total) => {
          if (total > 0) publish({ kind: 'loading', progress: Math.min(received / total, 1) })
        },
      })
      publish(path ? { kind: 'ready', path } : { kind: 'failed', message: 'PDF 加载失败，请稍后重试' })
    } catch (error) {
      VLLog.w('Handout', String(error))
      publish({ kind: 'failed', message: 'PDF 加载失败，请检查网络后重试' })
    }
  }

  /** Of a file that is no PDF nothing is kept, so that it can be loaded again. */
  async discard(path: string): Promise<void> {
    if (this.state.kind !== 'ready' || this.state.path !== path) return
    this.state = { kind: 'failed', message: 'PDF 渲染失败' }
    this.notifyListeners()
    await FileStore.delete(path).catch(() => {})
  }

  dispose(): void {
    this.request.abort()
  }
}
