import type { ReactNode } from 'react'
import { playSound } from '@/common/tools/playSound.ts'
import type { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { EchoGuard } from '@/toolkit/EchoGuard.tsx'
import type { ReadingData } from './model/ReadingData.ts'
import type { Sentences } from './model/Sentences.ts'
import { stretchOf } from './model/stretchOf.ts'
import { SentencePage, type SentencePageOptions } from './run/SentencePage.ts'
import { SentenceRun } from './run/SentenceRun.tsx'
import { recitationPart } from './run/textParts.ts'
import styles from './TextSentenceRecitePage.module.css'
import { ReciteSentenceRecordWidget } from './widget/ReciteSentenceRecordWidget.tsx'
import { SentencePreview } from './widget/SentencePreview.tsx'

/** The pupil says the sentences of a text by heart, a few at a time. */
export class TextSentenceRecitePage extends SentencePage {
  override readonly practiceType = TextPracticeType.reciteBySentence
  protected override readonly uploadName = '_TextSentenceRecite'

  constructor(
    readonly readingData: ReadingData,
    sentences: readonly Sentences[],
    options: SentencePageOptions,
  ) {
    super(sentences, options)
  }

  override get text(): ReadingData {
    return this.readingData
  }

  override createState() {
    return new _TextSentenceRecitePageState()
  }
}

/** So many sentences are learnt at a time. */
const groupSize = 5

class _TextSentenceRecitePageState extends SentenceRun(recitationPart, {
  onlyRecord: true,
})<TextSentenceRecitePage> {
  protected override readonly usualTitle = '句子背诵'
  private _currentGroupIndex = 0
  /** The sentences of the group are shown, before they are recited. */
  private _showGroupPreview = true
  private _previewPlaying: { sentence: Sentences; sound: VLAudioItem } | null = null

  override initState(): void {
    super.initState()
    const changes = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ item, type, value }) => {
      const isOver = type === 'PlayerState' && value !== 'playing'
      if (isOver && item === this._previewPlaying?.sound) this.showPlaying(null)
    })
    this.vlAddStreamSubscription('player', changes)
  }

  private get groupCount(): number {
    return Math.ceil(this.questions.length / groupSize)
  }

  protected override get listed(): readonly Sentences[] {
    const first = this._currentGroupIndex * groupSize
    return this.questions.slice(first, first + groupSize)
  }

  protected override makeCurrent(sentence: Sentences): void {
    this._currentGroupIndex = Math.floor(this.questions.indexOf(sentence) / groupSize)
    super.makeCurrent(sentence)
  }

  private showPlaying(playing: { sentence: Sentences; sound: VLAudioItem } | null) {
    this.setState(() => {
      this._previewPlaying = playing
    })
  }

  private readonly playPreview = async (sentence: Sentences) => {
    if (this._previewPlaying?.sentence === sentence) {
      this.showPlaying(null)
      await VLAudioPlayer.stop()
      return
    }
    const sound = stretchOf(this.widget.audioUrl, sentence)
    if (!sound) {
      this.toast('播放失败')
      return
    }
    // An iPhone takes its time to begin: what still plays would lie beyond the end of an earlier sentence, and end it.
    void VLAudioPlayer.pause()
    this.showPlaying({ sentence, sound })
    await playSound(sound, this.widget.moduleKey, text => {
      this.showPlaying(null)
      this.showMessageDialogSingle(text)
    })
  }

  private readonly startReciting = () => {
    void VLAudioPlayer.stop()
    this.setState(() => {
      this._previewPlaying = null
      this._showGroupPreview = false
    })
    this.bindingFirstFrame(() => this.scrollToCurrent())
  }

  /** On to the next group, or to one that has been left open; after the last one the answers are handed in. */
  private readonly finishGroup = () => {
    if (this.checkEvalRunningStatus()) return
    const isOpen = (sentence: Sentences) => !this.isDone(sentence)
    const later = this.questions.slice((this._currentGroupIndex + 1) * groupSize)
    const next = later.slice(0, groupSize).find(isOpen) ?? later[0] ?? this.questions.find(isOpen)
    if (!next) {
      this._submit()
      return
    }
    this._showGroupPreview = true
    this.makeCurrent(next)
  }

  protected override get hasTranslationSwitch(): boolean {
    return !this._showGroupPreview
  }

  private widgetOfPreview(): ReactNode {
    return (
      <div className={styles.page}>
        <div key="sentences" className={styles.preview}>
          <SentencePreview
            group={`第${this._currentGroupIndex + 1}/${this.groupCount}组`}
            sentences={this.listed}
            playing={this._previewPlaying?.sentence ?? null}
            onPlay={sentence => void this.playPreview(sentence)}
          />
        </div>
        <EchoGuard key="preview">
          <div className={styles.button}>
            <AppCommonButton text="开始背诵" onTap={this.startReciting} />
          </div>
        </EchoGuard>
      </div>
    )
  }

  override widgetOfContent(): ReactNode {
    if (this._showGroupPreview) return this.widgetOfPreview()
    const { listed, _currentGroupIndex, groupCount } = this
    const done = listed.filter(each => this.isDone(each)).length
    const next = _currentGroupIndex + 1 < groupCount ? '下一组' : '提交'
    return (
      <div className={styles.page} inert={!this.isEngineReady}>
        {this.widgetOfCards((sentence, index) => (
          <ReciteSentenceRecordWidget
            key={`${_currentGroupIndex} ${index}`}
            {...this.cardOf(sentence, index)}
            count={listed.length}
            onBeActive={this._beActive}
          />
        ))}
        <EchoGuard key="group">
          <div className={styles.button}>
            <AppCommonButton
              text={`${next}（已背：${done}句）`}
              enable={done === listed.length}
              onTap={this.finishGroup}
            />
          </div>
        </EchoGuard>
      </div>
    )
  }
}
