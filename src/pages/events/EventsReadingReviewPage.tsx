import type { ReactNode } from 'react'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { SubmissionState } from '@/common/run/Submission.ts'
import { AppAliOSSTools } from '@/common/tools/AppAliOSSTools.ts'
import type { ReadingData } from '@/pages/text/model/ReadingData.ts'
import { toJsonText } from '@/platform/json.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { EntryReview, type MadeEntry } from './EntryReview.tsx'
import { EventPage } from './EventPage.ts'
import type { EventsTaskModel } from './models/EventsTaskModel.ts'
import { partScoresOf } from './partScoresOf.ts'
import { ReadingAnswer } from './widgets/EntryAnswer.tsx'
import type { PartScores } from './widgets/EntryDetails.tsx'
import { EventReadingPlayerWidget } from './widgets/EventReadingPlayerWidget.tsx'

/** A text that was just read aloud, to be entered for an event. */
export class EventsReadingReviewPage extends EventPage {
  constructor(
    moduleKey: ModuleKey,
    eventTask: EventsTaskModel,
    /** Its task holds the reading. */
    readonly material: ReadingData,
  ) {
    super(moduleKey, eventTask)
  }

  createState() {
    return new _EventsReadingReviewPageState()
  }
}

const sentUrls = new WeakMap<OralEvaluatedItemV2, string>()

class _EventsReadingReviewPageState extends EntryReview(SubmissionState)<EventsReadingReviewPage> {
  protected readonly action = '朗读'
  protected readonly placesOfEntries = [
    'EventsReadingDetailPage',
    'EventsReadingWorksDetailPage',
    'AllCompositionPage',
  ]

  private get _evaluatedItem() {
    return this.widget.material.oralEvaluateTask?.statusData.lastEvaluatedItem ?? null
  }

  protected get made(): MadeEntry {
    const { eventTask, material } = this.widget
    const { resultOverall: score = 0, waveTimeOnMilliSecond: duration = 0 } = this._evaluatedItem ?? {}
    const { id, shortName: materialName } = material
    return { eventTask, material, materialId: id ?? '', materialName, score, duration }
  }

  protected get scores(): PartScores {
    return partScoresOf(this._evaluatedItem?.resultOfParagraph ?? null)
  }

  protected documentText(): string | null {
    const item = this._evaluatedItem
    if (item) return toJsonText(item)
    const reason = '作答数据异常，您可以尝试重新朗读噢'
    this._reportOtherError(reason)
    this.showMessageDialogSingle(reason)
    return null
  }

  protected bucketOfDocument() {
    return AppAliOSSTools.bucketOfAnswerInfo?.bucketPathModel() ?? null
  }

  protected async sentUrl(): Promise<string | null> {
    const item = this._evaluatedItem
    return (item && sentUrls.get(item)) ?? null
  }

  protected async noteSent(infoUrl: string | null): Promise<void> {
    const item = this._evaluatedItem
    if (item && infoUrl) sentUrls.set(item, infoUrl)
    else if (item) sentUrls.delete(item)
  }

  protected film(): ReactNode {
    const { material, moduleKey } = this.widget
    const audioUrl = this._evaluatedItem?.audioUrl ?? ''
    return new EventReadingPlayerWidget({
      moduleKey,
      material,
      text: material.shortName,
      audioUrl,
    }).toElement()
  }

  protected _answerContent(): ReactNode {
    return (
      <ReadingAnswer
        material={this.widget.material}
        result={this._evaluatedItem?.resultOfParagraph ?? null}
      />
    )
  }
}
