import type { ReactNode } from 'react'
import { saveHomeworkRequest } from '@/common/run/saveHomeworkRequest.ts'
import { VLCustomSwitch } from '@/common/widgets/VLCustomSwitch.tsx'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import type { ListenReadMaterialDetailsModel } from '@/pages/walkman/model/ListenReadMaterialDetailsModel.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'
import type { ReadingData } from './model/ReadingData.ts'
import type { Sentences } from './model/Sentences.ts'
import { SentencePage, type SentencePageOptions } from './run/SentencePage.ts'
import { SentenceRun } from './run/SentenceRun.tsx'
import { followingPart } from './run/textParts.ts'
import styles from './TextSentenceReadingPage.module.css'
import { ReadingSentenceRecordWidget } from './widget/ReadingSentenceRecordWidget.tsx'

interface TextSentenceReadingOptions extends SentencePageOptions {
  textModel?: ReadingData | null
  /** For the sentences of a listening material. */
  materialDetailsModel?: ListenReadMaterialDetailsModel | null
  /** `walkManPractice` for the homework of the listening player. */
  homeworkType?: HomeworkType | null
}

/** The pupil reads the sentences of a text one after another, each after its model or at once. */
export class TextSentenceReadingPage extends SentencePage {
  override readonly practiceType = TextPracticeType.repeatBySentence
  protected override readonly uploadName = '_TextSentenceReading'
  readonly text: ReadingData | null
  readonly materialDetailsModel: ListenReadMaterialDetailsModel | null
  readonly homeworkType: HomeworkType | null

  constructor(
    sentences: readonly Sentences[],
    { textModel, materialDetailsModel, homeworkType, ...options }: TextSentenceReadingOptions,
  ) {
    super(sentences, options)
    this.text = textModel ?? null
    this.materialDetailsModel = materialDetailsModel ?? null
    this.homeworkType = homeworkType ?? null
  }

  override get audioUrl(): string | null {
    return super.audioUrl ?? this.materialDetailsModel?.mediaUrl ?? null
  }

  override storageKey(sentence: Sentences): string {
    return this.text || !this.materialDetailsModel
      ? super.storageKey(sentence)
      : this.materialDetailsModel.sentenceCacheKey(sentence, this.answerId)
  }

  override createState() {
    return new _TextSentenceReadingPageState()
  }
}

/** Milliseconds before the app does something by itself, so that the pupil sees what. */
const pause = 300

class _TextSentenceReadingPageState extends SentenceRun(followingPart, {
  onlyRecord: false,
})<TextSentenceReadingPage> {
  protected override readonly usualTitle = '逐句跟读'
  /** The app goes on by itself: it plays the model of each sentence, and then records. */
  private _isAutoMode = false
  /** Leaves out the model. */
  private _isSpeedReading = false
  /** In automatic mode the current sentence is to be read, whether or not it has a score from before. */
  private isAwaited = false
  private isLookingUp = false

  override initState(): void {
    super.initState()
    const returns = AppLifecycle.returns.subscribe(() => this.goOnWhenAwaited())
    this.vlAddStreamSubscription('lifecycle', returns)
  }

  protected override makeCurrent(sentence: Sentences): void {
    super.makeCurrent(sentence)
    this.goOnByItself()
  }

  /** The pupil is back from something else. */
  private goOnWhenAwaited() {
    if (this.isAwaited) this.goOnByItself()
  }

  private readonly onLookUp = async (end: Promise<void>) => {
    this.isLookingUp = true
    await end
    this.isLookingUp = false
    this.goOnWhenAwaited()
  }

  private goOnByItself() {
    const { current } = this
    if (!this._isAutoMode) return
    this.isAwaited = true
    setTimeout(() => {
      if (current !== this.current || !this.isAwaited || !this.mayGoOn) return
      const { controlsState } = this.reader.control
      if (this._isSpeedReading) void controlsState?.startRecord()
      else void controlsState?.startPlayAudio()
    }, pause)
  }

  /** Nothing starts under a dialog, behind another app, or beside what is under way, such as handing in. */
  private get mayGoOn(): boolean {
    if (!this.mounted || !this._isAutoMode || this.isLeaving || this.isLookingUp) return false
    const { isBusy, isEngineReady, reader } = this
    const isFree = !isBusy && isEngineReady && reader.control.controlStatus === 'Inactive'
    const isSeen = AppLifecycle.state === 'resumed' && this.context.route?.isCurrent === true
    return isFree && isSeen
  }

  protected override onModelEnd(): void {
    if (this.mayGoOn) void this.reader.control.controlsState?.startRecord()
  }

  /** On to the next open sentence. Those that the pupil has left out before stay open. */
  protected override onKept(): void {
    this.isAwaited = false
    if (!this._isAutoMode || !this.current) return
    const next = this.questions.slice(this.questions.indexOf(this.current)).find(each => !this.isDone(each))
    if (next) this._beActive(next)
  }

  protected override async _halfwayExit(remainingCount: number): Promise<void> {
    await super._halfwayExit(remainingCount)
    this.goOnWhenAwaited()
  }

  private readonly flipMode = () => {
    this.setState(() => {
      this._isAutoMode = !this._isAutoMode
    })
    this.goOnByItself()
  }

  protected override requestOf(answer: {
    score: number
    wasteTime: number
    infoUrl: string
  }): VLDioRequestTask {
    const { homeworkType, itemId, materialDetailsModel } = this.widget
    if (homeworkType !== HomeworkType.walkManPractice) return super.requestOf(answer)
    const material = { materialId: materialDetailsModel?.id ?? null, materialCategory: 3 }
    return saveHomeworkRequest({ itemId, courseTask: null }, homeworkType.value, { ...answer, ...material })
  }

  override widgetOfContent(): ReactNode {
    const { questions, doneCount, _isAutoMode } = this
    return (
      <div className={styles.page} inert={!this.isEngineReady}>
        {this.widgetOfCards((sentence, index) => (
          <ReadingSentenceRecordWidget
            key={index}
            {...this.cardOf(sentence, index)}
            count={questions.length}
            onBeActive={_isAutoMode ? null : this._beActive}
            onLookUp={this.onLookUp}
          />
        ))}
        <div className={styles.submit}>
          <AppCommonButton
            text={`提交（已读：${doneCount}句）`}
            enable={doneCount === questions.length}
            onTap={this._submit}
          />
        </div>
        {this.modeBar()}
      </div>
    )
  }

  private modeBar(): ReactNode {
    const { _isAutoMode, _isSpeedReading } = this
    const size = { width: ScaleEdgeInset.vlSetWidth(52), height: ScaleEdgeInset.vlSetWidth(30) }
    return (
      <footer className={styles.bar}>
        <button type="button" className={styles.mode} onClick={this.flipMode}>
          <img
            src={_isAutoMode ? 'assets/images/text/自动模式.png' : 'assets/images/text/手动模式.png'}
            alt=""
          />
          {_isAutoMode ? '自动模式' : '手动模式'}
          <img src="assets/images/text/模式_切换.png" alt="" className={styles.change} />
        </button>
        {_isAutoMode && (
          <VLCustomSwitch
            value={_isSpeedReading}
            size={size}
            radius={size.height / 2}
            onChanged={value => {
              this._isSpeedReading = value
            }}
          />
        )}
      </footer>
    )
  }
}
