import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import type { WriteModel } from '../model/WriteModel.ts'
import styles from './WriteAudioPlayerWidget.module.css'

/** Plays the sound of a question. */
export class WriteAudioPlayerWidget extends AppWidget {
  constructor(
    readonly question: WriteModel,
    readonly url: string,
  ) {
    super()
  }

  /** Null without a sound. */
  static widgetBy(question: WriteModel): ReactNode {
    const { audioUrl } = question
    return StringUtils.isNotEmpty(audioUrl)
      ? new WriteAudioPlayerWidget(question, audioUrl).toElement()
      : null
  }

  createState() {
    return new WriteAudioPlayerWidgetState()
  }
}

class WriteAudioPlayerWidgetState extends AppWidgetStateRouteAware<WriteAudioPlayerWidget> {
  /** The shared player has the sound of this question. */
  private get isCurrent(): boolean {
    return VLAudioPlayer.shared.currentItem?.itemKey === this.widget.question.id
  }

  override initState(): void {
    const changes = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ type }) => {
      if (type === 'PlayerState') this.setState()
    })
    this.vlAddStreamSubscription('AudioPlayerState', changes)
    super.initState()
  }

  private readonly tap = async () => {
    if (this.isCurrent && VLAudioPlayer.isPlaying) {
      await VLAudioPlayer.stop()
      return
    }
    if (this.isCurrent && VLAudioPlayer.isPause) {
      await VLAudioPlayer._getPlayerInstance().resume()
      return
    }
    const { url, question } = this.widget
    const item = new VLAudioItem(url, { itemKey: question.id })
    const state = await VLAudioPlayer.shared.play(item, {
      audioPlayErrorCallBack: text => this.showMessageDialogSingle(text),
    })
    if (state !== 1) this.toast('播放失败')
    this.setState()
  }

  override didDisappear(isPop: boolean): void {
    if (this.isCurrent && VLAudioPlayer.isPlaying) void VLAudioPlayer.pause()
    super.didDisappear(isPop)
  }

  override build(): ReactNode {
    const isPlaying = this.isCurrent && VLAudioPlayer.isPlaying
    return (
      <button
        type="button"
        className={styles.button}
        aria-pressed={isPlaying}
        onClick={() => void this.tap()}
      >
        {isPlaying ? (
          <img src="assets/images/public/gif_play_72.gif" alt="" />
        ) : (
          <img src="assets/images/public/icon_play_72.png" alt="" />
        )}
        <span className={styles.text}>点击播放音频</span>
      </button>
    )
  }

  override dispose(): void {
    if (this.isCurrent) void VLAudioPlayer.stop()
    super.dispose()
  }
}
