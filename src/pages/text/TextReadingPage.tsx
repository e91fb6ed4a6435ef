import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppBasicInfoCacheUtils } from '@/common/cache/AppBasicInfoCacheUtils.ts'
import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ExerciseRunState } from '@/common/run/ExerciseRunState.ts'
import { ReadAloud } from '@/common/run/ReadAloud.ts'
import { RunFrame } from '@/common/run/RunFrame.tsx'
import type { KnownAnswers } from '@/common/run/sendOnce.ts'
import { uploadsKey, VLAliYunOssURLsItemMixin } from '@/common/tools/VLAliYunOssURLsItemMixin.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import { asMap, toJsonText } from '@/platform/json.ts'
import { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { OralType } from '@/plugins/evaluate/OralType.ts'
import { evaluationFailed } from '@/plugins/evaluate/readHostStatus.ts'
import { whenUncovered } from '@/toolkit/seen.ts'
import { type ReadingData, withoutMarks } from './model/ReadingData.ts'
import { stretchOf } from './model/stretchOf.ts'
import { asParagraph } from './run/resultViews.ts'
import { savePracticeRequest } from './run/savePracticeRequest.ts'
import { textDestinations } from './textDestinations.ts'
import { ScoredText } from './widget/ScoredText.tsx'
import { ScorePanel } from './widget/ScorePanel.tsx'
import { TextReadingCard } from './widget/TextReadingCard.tsx'
import { Translation } from './widget/Translation.tsx'
import { TranslationSwitch } from './widget/TranslationSwitch.tsx'

interface TextReadingOptions {
  title?: string | null
  moduleKey?: ModuleKey
  /** The contest for which it is read. */
  eventsTask?: EventsTaskModel | null
  known?: KnownAnswers | null
}

/**
 * The pupil reads a whole text aloud in one recording, which is saved on the way out, or reviewed when it is for a
 * contest. Closes with a `PageStatusData`.
 */
export class TextReadingPage extends VLAliYunOssURLsItemMixin(AppWidget) {
  readonly title: string | null
  readonly eventsTask: EventsTaskModel | null
  readonly known: KnownAnswers | null

  constructor(
    readonly readingData: ReadingData,
    { title, moduleKey = ModuleKey.undefined, eventsTask = null, known = null }: TextReadingOptions = {},
  ) {
    super({ moduleKey })
    this.title = title ?? null
    this.eventsTask = eventsTask
    this.known = known
  }

  override ossURLsItemItemId(): string {
    return uploadsKey(['TextReading'], [this.readingData])
  }

  override createState() {
    return new _TextReadingPageState()
  }
}

/** The scores show for a moment. */
const reviewDelay = 500

class _TextReadingPageState extends ExerciseRunState<TextReadingPage> {
  private reviewing: ReturnType<typeof setTimeout> | undefined
  /** The review is open, or about to be. */
  private isInReview = false
  private _showTranslation = false
  /** The last reading that is safe. */
  private result: OralEvaluatedItemV2 | null = null
  /** The one that the phone is to keep. */
  private taken: OralEvaluatedItemV2 | null = null
  private readonly reader = new ReadAloud(this, {
    onBusyChanged: isBusy => this.setBusy(isBusy),
    onEvaluated: item => this.keepResult(item),
    onKept: () => {
      if (this.widget.eventsTask) this.reviewing = setTimeout(() => void this._toEventsReview(), reviewDelay)
    },
  })

  override initState(): void {
    super.initState()
    this.reader.control.onlyRecord = this.widget.eventsTask !== null
    void this.prepare()
  }

  /** The engine is chosen before the text makes its task. */
  private async prepare() {
    const { readingData } = this.widget
    const { textPractice } = ModuleKey
    readingData.engineType = await AppBasicInfoCacheUtils.getEngineType(OralType.paragraph, textPractice)
    if (!this.mounted) return
    this.taken = this.result = await this.loadReading()
    if (!this.mounted) return
    this.showResult()
    await this.checkOralEvaluateInitStatusV2(OralType.paragraph, textPractice, () => {
      this.startTimeCount()
      this.setState(() => {
        this.loadDataStatus = 'success'
      })
    })
  }

  private showResult() {
    const { readingData } = this.widget
    const model = stretchOf(readingData.audioUrl, { sectionBeginTime: 0, sectionEndTime: null })
    this.reader.show({ question: readingData, model, result: this.result })
  }

  private get storageKey(): string {
    return `TheText_Reading_${this.pupil?.id}_${this.widget.readingData.id}`
  }

  /** What an earlier visit has left to be handed in, with the time that it took. */
  private async loadReading(): Promise<OralEvaluatedItemV2 | null> {
    if (!this.keepsAnswers) return null
    const read = (json: unknown) => ({
      seconds: Number(asMap(json)?.seconds) || 0,
      item: OralEvaluatedItemV2.fromJson(asMap(json)?.reading),
    })
    const kept = await queryJson(this.storageKey, read).catch(() => null)
    if (!kept || scoreOf(kept.item) === null) return null
    this.clock.add(kept.seconds)
    return kept.item
  }

  private async keepResult(item: OralEvaluatedItemV2): Promise<boolean> {
    if (scoreOf(item) === null) {
      this.showMessageDialogSingle(evaluationFailed)
      return false
    }
    await this.keepReading(item, async url => {
      const { eventsTask, readingData } = this.widget
      if (eventsTask) readingData.ossURLsItemAdd([url], eventsTask.id)
      else this.widget.ossURLsItemAdd([url])
      this.taken = item
      await this.keepAnswers()
      // Unless the reading before it is being handed in.
      if (!this.isLeaving) this.result = item
      return null
    })
    return this.result === item
  }

  /** Shows the pupil what the contest would get, once nothing lies over the reading. */
  private async _toEventsReview() {
    const { moduleKey, eventsTask: eventTask, readingData: material } = this.widget
    clearTimeout(this.reviewing)
    await whenUncovered(this.context)
    if (!eventTask || !this.mounted || this.isBusy || this.isInReview) return
    this.isInReview = true
    await openScreen(this.context, textDestinations.eventReview({ moduleKey, eventTask, material }))
    this.isInReview = false
  }

  protected override async saveAnswer(): Promise<void> {
    if (this.widget.eventsTask) await this._toEventsReview()
    else await super.saveAnswer()
  }

  /** The reading before it is handed in. */
  protected override leaveWithoutReading(): void {
    this.showResult()
    if (this.result) void this.saveAnswer()
    else super.leaveWithoutReading()
  }

  protected override get reportKey(): string {
    return ModuleKey.textHomework.value
  }

  protected override get keepsAnswers(): boolean {
    return this.widget.eventsTask === null
  }

  protected override get isUntouched(): boolean {
    return this.result === null
  }

  protected override get remainingCount(): number {
    return this.result ? 0 : 1
  }

  protected override async storeAnswers(): Promise<boolean> {
    const { taken: reading, _wasteTime: seconds } = this
    return reading === null || saveJson(this.storageKey, { reading, seconds })
  }

  protected override clearCache(): Promise<boolean> {
    return saveJson(this.storageKey, null)
  }

  protected override async sendAnswers(): Promise<boolean> {
    const { result: ext } = this
    const { readingData } = this.widget
    if (!ext) return false
    const { id: materialId, materialType } = readingData
    const { audioUrl, waveTimeOnMilliSecond: audioDuration, resultOverall } = ext
    const answer = { materialId, materialType, audioUrl, audioDuration, ext, score: resultOverall.toFixed(1) }
    const score = scoreOf(ext) ?? 0
    const sent = { place: this.widget.ossURLsItemItemId(), answers: audioUrl ?? '', result: score }
    return this.sendOnce(sent, this.widget.known, async () => {
      const infoUrl = await this.uploadAnswers(toJsonText([answer]))
      if (infoUrl === null) return false
      const given = { score, wasteTime: this._wasteTime, infoUrl }
      return this.postAnswers(savePracticeRequest(readingData, TextPracticeType.fullReading, given))
    })
  }

  protected override onHandedIn(): void {
    void this.widget.ossURLsItemReport(url => url === this.result?.audioUrl)
  }

  override widgetOfContent(): ReactNode {
    const { readText, translatedText } = this.widget.readingData
    const result = this.result?.resultOfParagraph
    return (
      <TextReadingCard
        result={result && <ScorePanel {...result} />}
        control={this.reader.control.toElement()}
      >
        <ScoredText text={readText} words={result?.wordScoreList ?? null} />
        {this._showTranslation && <Translation text={withoutMarks(translatedText)} />}
      </TextReadingCard>
    )
  }

  override build(): ReactNode {
    const flip = () =>
      this.setState(() => {
        this._showTranslation = !this._showTranslation
      })
    return (
      <RunFrame
        title={this.widget.title ?? '通篇朗读'}
        picture="assets/images/text/bg_text_top.png"
        action={<TranslationSwitch value={this._showTranslation} onChanged={flip} />}
        onLeave={() => this._pop()}
      >
        {this.widgetOfLoadDataStatus()}
      </RunFrame>
    )
  }

  override dispose(): void {
    clearTimeout(this.reviewing)
    this.reader.dispose()
    void VLAudioPlayer.release()
    super.dispose()
  }
}

const scoreOf = (item: OralEvaluatedItemV2): number | null => asParagraph.scoresOf(item).score
