import {
  type Readings,
  readingsOfParagraph,
  readingsOfSentence,
  readingsOfWord,
} from '@/common/run/noteReadings.ts'
import { VLDouble } from '@/plugins/base_kit/base/extension/VLDouble.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import type { OralEvaluatedItemWordScoreV2 } from '@/plugins/evaluate/OralEvaluatedItemWordScoreV2.ts'

/** What answers keep of a result. Only the first is there where the parts are not scored. */
interface Scores {
  score: number | null
  accuracyScore: number | null
  integrityScore: number | null
  fluencyScore: number | null
}

/** How a result is read, which depends on what the engine was asked to score. */
export interface ResultView {
  scoresOf(item: OralEvaluatedItemV2): Scores
  /** By which the text is coloured. Null for a text in the one colour of its score. */
  wordsOf: ((item: OralEvaluatedItemV2) => OralEvaluatedItemWordScoreV2[]) | null
  readingsOf(item: OralEvaluatedItemV2): Readings
}

const toOneDecimal = (score: number | null | undefined) => (score == null ? null : VLDouble.vlFixed(score))

const scores = (
  score: number | null | undefined,
  accuracy: number | null | undefined = null,
  integrity: number | null | undefined = null,
  fluency: number | null | undefined = null,
): Scores => ({
  score: toOneDecimal(score),
  accuracyScore: toOneDecimal(accuracy),
  integrityScore: toOneDecimal(integrity),
  fluencyScore: toOneDecimal(fluency),
})

const asWord: ResultView = {
  scoresOf: ({ resultOfWord }) => scores(resultOfWord?.overall),
  wordsOf: null,
  readingsOf: ({ resultOfWord }) => readingsOfWord(resultOfWord),
}

/** A phonetic symbol that is read alone. */
const asSymbol: ResultView = {
  ...asWord,
  readingsOf: ({ refText, resultOverall }) => ({
    words: [],
    phones: [{ char: refText, score: resultOverall }],
  }),
}

const asSentence: ResultView = {
  scoresOf({ resultOfSentence: result }) {
    return scores(result?.overall, result?.accuracy, result?.integrity, result?.fluency?.overall)
  },
  wordsOf: ({ resultOfSentence }) => resultOfSentence?.wordScoreList ?? [],
  readingsOf: ({ resultOfSentence }) => readingsOfSentence(resultOfSentence),
}

export const asParagraph: ResultView = {
  scoresOf({ resultOfParagraph: result }) {
    return scores(result?.overall, result?.accuracy, result?.integrity, result?.fluency)
  },
  wordsOf: ({ resultOfParagraph }) => resultOfParagraph?.wordScoreList ?? [],
  readingsOf: ({ resultOfParagraph }) => readingsOfParagraph(resultOfParagraph),
}

const views: Record<number, ResultView> = { 2: asWord, 3: asParagraph, 6: asSymbol }

/** By the evaluating type of a sentence. */
export const viewOf = (evaluatingType: number | null): ResultView => views[evaluatingType ?? 0] ?? asSentence
