import type { ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import type { ReadingData } from '@/pages/text/model/ReadingData.ts'
import type { Sentences } from '@/pages/text/model/Sentences.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import { AudioPlayerBar } from './AudioPlayerBar.tsx'
import styles from './EventReadingPlayerWidget.module.css'

interface EventReadingPlayerOptions extends AppWidgetOptions {
  material: ReadingData | null
  /** Takes the place of the sentence that is heard. */
  text?: string | null
  /** Takes the place of the sound of the material. */
  audioUrl?: string | null
  /** The sound may still be to come. */
  isLoading?: boolean
}

/** Plays a text: as it should be read, with its sentences, or as a pupil has read it. */
export class EventReadingPlayerWidget extends AppWidget {
  readonly material: ReadingData | null
  readonly text: string | null
  readonly audioUrl: string | null
  readonly isLoading: boolean

  constructor({
    material,
    text = null,
    audioUrl = null,
    isLoading = false,
    ...options
  }: EventReadingPlayerOptions) {
    super(options)
    this.material = material
    this.text = text
    this.audioUrl = audioUrl
    this.isLoading = isLoading
  }

  createState() {
    return new _EventReadingPlayerWidgetState()
  }
}

class _EventReadingPlayerWidgetState extends AppWidgetStateRouteAware<EventReadingPlayerWidget> {
  private _bar: AudioPlayerBar | null = null
  private _currentSentence: Sentences | null = null

  private get _audioPlayerBar(): AudioPlayerBar {
    const { moduleKey } = this.widget
    this._bar ??= new AudioPlayerBar(position => this._selectSentence(position), { moduleKey })
    return this._bar
  }

  override initState(): void {
    super.initState()
    const bar = this._audioPlayerBar
    bar.onPlayerState = () => this.setState()
    this._loadAudioItem()
  }

  override didUpdateWidget(old: EventReadingPlayerWidget): void {
    super.didUpdateWidget(old)
    if (old.material !== this.widget.material) this._currentSentence = null
    this._loadAudioItem()
  }

  private get _followsSentences(): boolean {
    return this._audioPlayerBar.audioItem?.itemKey === this.widget.material?.audioUrl
  }

  /** What is playing goes on until the next tap. */
  private _loadAudioItem() {
    const { audioUrl, material } = this.widget
    const url = audioUrl ?? material?.audioUrl
    if (!VLString.isNotEmpty(url) || url === this._audioPlayerBar.audioItem?.itemKey) return
    this._audioPlayerBar.audioItem = new VLAudioItem(url, { isLocal: false, itemKey: url })
  }

  private _selectSentence(position: number) {
    if (!this._followsSentences) return
    const heard = this.widget.material?.sentences?.find(
      ({ sectionBeginTimeDuration: begin, sectionEndTimeDuration: end }) =>
        begin <= position && position <= end,
    )
    if (!heard || heard.id === this._currentSentence?.id) return
    this.setState(() => {
      this._currentSentence = heard
    })
  }

  private readonly _playOrPause = async () => {
    // A sound that has failed is tried again.
    this._loadAudioItem()
    const { audioItem, barState } = this._audioPlayerBar
    if (!audioItem) {
      const { isLoading } = this.widget
      return this.toast(isLoading ? '声音还在加载，请稍候~' : '音频素材异常，无法播放，请退出后重试')
    }
    await barState?.playOrPause()
  }

  /** A covered page can go on where it was. */
  override didDisappear(isPop: boolean): void {
    void (isPop ? VLAudioPlayer.stop() : VLAudioPlayer.pause())
    super.didDisappear(isPop)
  }

  override build(): ReactNode {
    const { text, material } = this.widget
    const sentence = this._currentSentence ?? material?.sentences?.[0]
    const isPlaying = this._audioPlayerBar.playerState === 'playing'
    return (
      <div className={`${styles.panel} ${isPlaying ? styles.playing : ''}`}>
        <img src="assets/images/events/ic_music.png" alt="" className={styles.music} />
        <div className={styles.text}>
          <p>{VLString.isNotEmpty(text) ? text : TextSpanUtils.getSpan(sentence?.originalText ?? '')}</p>
        </div>
        <button
          type="button"
          aria-label={isPlaying ? '暂停' : '播放'}
          className={styles.play}
          onClick={() => void this._playOrPause()}
        >
          <img src="assets/images/events/ic_play.png" alt="" />
        </button>
        <div className={styles.bar}>{this._audioPlayerBar.toElement()}</div>
      </div>
    )
  }
}
