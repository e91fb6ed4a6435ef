import type { DubSentences } from './dubScores.ts'
import type { ExpandDubVideoMaterialModel } from './models/ExpandDubVideoMaterialModel.ts'

interface FinishedDub {
  materialModel: ExpandDubVideoMaterialModel
  /** Where the film's new sound lies. */
  mergedAudioUrl: string
  questionItems: DubSentences
}

/** The document of a finished dub as text; null when no sentence has a result. */
export function dubDocument({ materialModel, mergedAudioUrl, questionItems }: FinishedDub): string | null {
  const sentences = questionItems.answerDataMap()
  return (
    sentences &&
    JSON.stringify({
      audioURL: mergedAudioUrl,
      duration: materialModel.mergedAudioDuration,
      sentenceLibs: [...sentences.values()],
    })
  )
}

/** A mean as it is handed in: with one decimal, and 0 for what is no number. */
export const submittedScore = (mean: number): number => (Number.isNaN(mean) ? 0 : Math.round(mean * 10) / 10)

export const fullScore = 100
export const documentVersion = '1.0.0'
