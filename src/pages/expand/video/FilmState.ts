import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { ResourceUtils } from '@/common/utils/ResourceUtils.ts'
import type { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import type { VLVideoPlayerController } from '@/common/widgets/video/VLVideoPlayerController.ts'
import { VLVideoPlayerWidget } from '@/common/widgets/video/VLVideoPlayerWidget.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'

export type PlayerOptions = VLVideoPlayerWidget['options']

/** As much as `FilmPage` has for it: a higher film would leave no room for the page. */
const maxHeight = 'var(--highest)'

/** A page with a film at its top, which is silent, and given back, as soon as nobody can see it. */
export abstract class FilmState<W extends AppWidget = AppWidget> extends AppWidgetStateNetRequest<W> {
  protected _playerController: VLVideoPlayerController | null = null
  protected _playerWidget: VLVideoPlayerWidget | null = null
  protected _isPlaying = false
  /** The film cannot be played. */
  protected _videoError = false

  /** Hears of every change of the film that is shown. */
  protected onFilmChanged(_controller: VLVideoPlayerController): void {}

  /** Takes the place of the film before. */
  protected showFilm(item: VLPlayVideoItem, options: PlayerOptions = {}): VLVideoPlayerController {
    this.releaseFilm()
    const controller = item.createPlayerController()
    this._playerController = controller
    this._playerWidget = new VLVideoPlayerWidget(item, controller, {
      showControls: true,
      maxHeight,
      ...options,
    })
    this._videoError = false
    let isReported = false
    controller.addListener(() => {
      if (!this.mounted || this._playerController !== controller) return
      const { errorDescription } = controller.value
      this._videoError = errorDescription !== null
      if (errorDescription !== null && !isReported) {
        isReported = true
        this.tellFilmFailure(errorDescription)
      }
      this.follow(controller)
    })
    this.setState()
    return controller
  }

  /**
   * The path of the film on the phone, to which it is downloaded where it must. Null when that has come to nothing:
   * the pupil has been told, and the page closes where it is of no use without its film.
   */
  protected async fetchFilm(url: string | null, { closes = true } = {}): Promise<string | null> {
    // On the phone already.
    if (VLString.isNotEmpty(url) && !url.includes('http')) return url
    const { context } = this
    const [paths, isCancelled] = await new Promise<[string[] | null, boolean]>(resolve => {
      void ResourceUtils.getUrl(context, url, (found, cancelled) => resolve([found, cancelled]))
    })
    const path = paths?.[0]
    if (path) return path
    if (!this.mounted) return null
    this.toast(isCancelled ? '取消下载' : '资源下载失败，请重试')
    const { navigator, route } = context
    // Only this page: another one may lie over it by now.
    if (route && (closes || isCancelled)) navigator.removeRoute(route)
    return null
  }

  protected releaseFilm(): void {
    const controller = this._playerController
    this._playerController = null
    this._playerWidget = null
    this._isPlaying = false
    void controller?.dispose()
  }

  private tellFilmFailure(reason: string) {
    ReportManager.getInstance().handleGeneralError(this.widget.moduleKey.value, '97000', reason)
    this.showMessageDialogSingle('资源文件损坏')
  }

  private follow(controller: VLVideoPlayerController) {
    const { isPlaying } = controller.value
    if (isPlaying !== this._isPlaying) {
      this.setState(() => {
        this._isPlaying = isPlaying
      })
    }
    this.onFilmChanged(controller)
  }

  override didDisappear(isPop: boolean): void {
    void this._playerController?.pause()
    void VLAudioPlayer.stop()
    super.didDisappear(isPop)
  }

  override dispose(): void {
    this.releaseFilm()
    super.dispose()
  }
}
