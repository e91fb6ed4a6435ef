import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { PlayStateWidget, type PlayStateWidgetState } from '@/common/widgets/audio/PlayStateWidget.tsx'
import { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import { VLVideoPlayerWidget } from '@/common/widgets/video/VLVideoPlayerWidget.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { GlobalKey } from '@/toolkit/Widget.tsx'
import type { PronunciationDataModel } from './model/PronunciationDataModel.ts'
import styles from './SymbolsDetailsPage.module.css'

/** How a phonetic symbol sounds, and how its sound is made. */
export class SymbolsDetailsPage extends AppWidget {
  constructor(
    readonly symbol: PronunciationDataModel,
    /** False while the pupil looks at the page beside it. */
    readonly isShown: boolean,
  ) {
    super()
  }

  createState() {
    return new _SymbolsDetailsPageState()
  }
}

class _SymbolsDetailsPageState extends AppWidgetStateRouteAware<SymbolsDetailsPage> {
  private _player: VLVideoPlayerWidget | null = null
  private readonly _playKey = new GlobalKey<PlayStateWidgetState>()
  private _sound: VLAudioItem | null = null

  override initState(): void {
    super.initState()
    const { videoUrl } = this.widget.symbol
    if (VLString.isNotEmpty(videoUrl)) this._player = this._playerOf(videoUrl)
    const changes = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ item, type, value }) => {
      if (type === 'PlayerState' && item === this._sound) this._showPlaying(value === 'playing')
    })
    this.vlAddStreamSubscription('player', changes)
  }

  private _playerOf(url: string): VLVideoPlayerWidget {
    const item = new VLPlayVideoItem(url, 'network', { allowFullScreen: false })
    const controller = item.playerController
    let wasPlaying = false
    controller.addListener(() => {
      const { isPlaying } = controller.value
      // At first also a sound that is still on its way.
      if (isPlaying && (!wasPlaying || VLAudioPlayer.isPlaying)) void VLAudioPlayer.pause()
      wasPlaying = isPlaying
    })
    return new VLVideoPlayerWidget(item, controller, { showControls: true })
  }

  private _showPlaying(playing: boolean) {
    this._playKey.currentState?.onPressed(playing)
  }

  private readonly _playAudio = () => {
    void this._player?.controller.pause()
    this._sound = new VLAudioItem(this.widget.symbol.url)
    void VLAudioPlayer.shared.play(this._sound, {
      audioPlayErrorCallBack: text => this.showMessageDialogSingle(text),
    })
  }

  override didUpdateWidget(old: SymbolsDetailsPage): void {
    super.didUpdateWidget(old)
    if (!this.widget.isShown) void this._player?.controller.pause()
  }

  /** Nothing plays on behind another page, or into a recording. */
  override didDisappear(isPop: boolean): void {
    void this._player?.controller.pause()
    super.didDisappear(isPop)
  }

  override build(): ReactNode {
    const { name, description } = this.widget.symbol
    const play = new PlayStateWidget(ScaleEdgeInset.vlSetWidth(34), this._playAudio, { key: this._playKey })
    return (
      <div className={styles.page}>
        {this._player && <div className={styles.video}>{this._player.toElement()}</div>}
        <div className={styles.symbol}>
          <b>{name}</b>
          {play.toElement()}
        </div>
        {VLString.isNotEmpty(description) && (
          <section className={styles.advice}>
            <h2>发音技巧</h2>
            <p>{description}</p>
          </section>
        )}
      </div>
    )
  }
}
