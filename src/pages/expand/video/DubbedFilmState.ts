import type { AppWidget } from '@/common/base/AppWidget.ts'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { LipSync } from '@/common/widgets/video/LipSync.ts'
import type { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import type { VLVideoPlayerController } from '@/common/widgets/video/VLVideoPlayerController.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { FilmState } from './FilmState.ts'

/** A page that shows a film with a pupil's voice in it: the film is silent, and its sound a dub of its own. */
export abstract class DubbedFilmState<W extends AppWidget = AppWidget> extends FilmState<W> {
  /** The dub, once it is known. */
  protected _mergedAudioItem: VLAudioItem | null = null
  /** The dub is still to come. */
  protected isDubAwaited = false
  private _lips: LipSync | null = null

  protected showDubbedFilm(item: VLPlayVideoItem): VLVideoPlayerController {
    const controller = this.showFilm(item, {
      onTapControl: () => void this._onTapControlOfPlayerWidget(),
      onDragEnd: () => void this._onDragEndOfPlayerWidget(),
    })
    void controller.setVolume(0)
    this._lips = new LipSync(controller)
    return controller
  }

  /** An empty address leaves the dub that is there, and so does its own, as it may be playing. */
  protected setDub(url: unknown): void {
    if (typeof url !== 'string' || !VLString.isNotEmpty(url) || url === this._mergedAudioItem?.url) return
    this._mergedAudioItem = new VLAudioItem(url, { isLocal: false })
  }

  protected async _onTapControlOfPlayerWidget(): Promise<void> {
    const value = this._playerController?.value
    if (!value) return
    if (value.isPlaying) await this._pause()
    else if (value.position === 0 || value.position >= value.duration) await this._startPlay()
    else await this._resumePlay()
  }

  /** The bar has moved the film already. */
  protected _onDragEndOfPlayerWidget(): Promise<void> {
    return this._resumePlay()
  }

  protected _startPlay(): Promise<void> {
    return this.playFrom(0)
  }

  /** The player of all sounds may hold another one by now, and plays this one from where the film is. */
  protected _resumePlay(): Promise<void> {
    return this.playFrom(this._playerController?.value.position ?? 0)
  }

  protected async _pause(): Promise<void> {
    await this._lips?.pause()
  }

  private async playFrom(from: number) {
    const { _mergedAudioItem: sound, _lips: lips } = this
    if (!sound && this.isDubAwaited) return this.toast('声音还在加载，请稍候~')
    const isPlaying =
      sound && lips
        ? await lips.play(sound, {
            from,
            moduleKey: this.widget.moduleKey,
            onSilence: reason => {
              if (reason !== 'end') void this._pause()
              if (reason === 'failure') this.tellSilentDub()
            },
          })
        : false
    if (isPlaying === false) this.tellSilentDub()
  }

  private tellSilentDub() {
    this.toast('合成音频未能正常播放')
  }

  protected override releaseFilm(): void {
    // Another sound may belong to the next page.
    if (VLAudioPlayer.shared.currentItem === this._mergedAudioItem) void this._lips?.pause()
    else this._lips?.stop()
    this._lips = null
    super.releaseFilm()
  }

  override didDisappear(isPop: boolean): void {
    // First, so that nothing that is on its way starts to play.
    this._lips?.stop()
    super.didDisappear(isPop)
  }
}
