import type { ExpandDubVideoMaterialSentenceModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import type { SentenceAction } from '@/publicModel/SentenceAction.ts'
import type { SentenceStatus } from '@/publicModel/SentenceStatus.ts'

type ClipModel = ExpandDubVideoRecordingPage_ClipModel

export interface ClipOptions {
  /** From 1 on. */
  index: number
  count: number
  /** What the card does by itself as soon as it is open. */
  action: SentenceAction
  isHomework?: boolean
  /** Of the pupil who is heard; the one who is logged in when not given. */
  headPhotoUrl?: string | null
  /** Opens the card, and closes the one that was open. */
  onBeActive: (model: ClipModel) => void
  /** A recording has come to a take, in place of the one before. */
  onNewTake?: (model: ClipModel) => void
  /** The take has a score, or its uploaded copy an address. By then there may be a newer one. */
  onOralEvaluated?: (model: ClipModel, take: OralEvaluatedItemV2 | null) => void
  /** With what to tell the pupil when the take could not get into the storage. */
  onUploaded?: (problem: string | null) => void
  onOralEvaluateFailed?: (model: ClipModel, text: string) => void
}

/** The card of one sentence of a dub. */
export class ExpandDubVideoRecordingPage_ClipModel {
  status: SentenceStatus = 'Inactive'
  /** The take is being scored or uploaded. */
  isSaving = false
  /** The newest take counts once the phone has it. */
  isStoring = false
  /** What counts until then, and stays when a try comes to nothing. */
  takeBefore: OralEvaluatedItemV2 | null = null
  /** Plays the sentence from the film, or stops it. There while the card is shown. */
  playOrStopClip: (() => void) | null = null

  constructor(
    readonly sentence: ExpandDubVideoMaterialSentenceModel,
    readonly options: ClipOptions,
  ) {}

  get lastEvaluatedItem(): OralEvaluatedItemV2 | null {
    return this.isStoring ? this.takeBefore : this.newestTake
  }

  /** Whether it is safe or not. */
  get newestTake(): OralEvaluatedItemV2 | null {
    return this.sentence.oralEvaluateTask?.statusData.lastEvaluatedItem ?? null
  }
}
