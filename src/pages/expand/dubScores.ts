import type { OralEvaluatedQuestionItemsV2 } from '@/common/evaluate/OralEvaluatedQuestionItemsV2.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import type { ExpandDubVideoMaterialSentenceModel } from './models/ExpandDubVideoMaterialModel.ts'
import { sentenceReport } from './sentenceReport.ts'

/** The scores of a whole dub, each up to 100. */
export interface DubScores {
  overall: number
  accuracy: number
  integrity: number
  fluency: number
}

export type DubSentences = OralEvaluatedQuestionItemsV2<ExpandDubVideoMaterialSentenceModel>

/** The means over all sentences. One without a take, or without the score, counts as 0. */
export function dubScoresOf(sentences: DubSentences): DubScores {
  const mean = (scoreOf: (take: OralEvaluatedItemV2) => number | null | undefined) =>
    sentences.average(({ oralEvaluateTask }) => {
      const take = oralEvaluateTask?.statusData.lastEvaluatedItem
      return (take && scoreOf(take)) ?? 0
    })
  return {
    overall: mean(take => take.resultOverall),
    accuracy: mean(take => sentenceReport(take)?.accuracy),
    integrity: mean(take => sentenceReport(take)?.integrity),
    fluency: mean(take => sentenceReport(take)?.fluency?.overall),
  }
}
