import { parseJson } from '@/platform/json.ts'
import { WordChoiceAnswerCache } from '../model/cache/WordChoiceAnswerCache.ts'
import { WordReadingAnswerCache } from '../model/cache/WordReadingAnswerCache.ts'
import { WordWritingAnswerCache } from '../model/cache/WordWritingAnswerCache.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'

type Merge = (words: readonly WordDetailsModel[], answers: unknown) => void

const mergeReadings: Merge = (words, answers) => {
  const readings = WordReadingAnswerCache.fromJsonList(answers)
  if (!readings?.length) return
  for (const word of words) word.score = readings.find(({ wordId }) => wordId === word.id)?.score ?? null
}

/** Answers to phonetic parts lie under the id of the word, "_" and the place of the part. */
const wordIdOf = (key: string) => key.replace(/_\d+$/, '')

const mergeAnswers =
  (read: typeof WordChoiceAnswerCache.fromJsonToMap | typeof WordWritingAnswerCache.fromJsonToMap): Merge =>
  (words, answers) => {
    const found = read(answers)
    if (!found?.size) return
    for (const word of words) {
      const answers = [...found].filter(([key]) => wordIdOf(key) === word.id).map(([, answer]) => answer)
      word.answer = answers.length > 0 && answers.every(({ flag }) => flag)
      word.wrongNum = answers.reduce((sum, { wrongNum }) => sum + wrongNum, 0)
    }
  }

const choices = mergeAnswers(WordChoiceAnswerCache.fromJsonToMap)

/** By the values of `WordExamType`. */
const merges: ReadonlyMap<number | null, Merge> = new Map([
  [1, mergeReadings],
  [5, mergeReadings],
  [4, mergeAnswers(WordWritingAnswerCache.fromJsonToMap)],
  ...[2, 3, 6, 17, 18, 19, 20].map(type => [type, choices] as const),
])

/** Gives the words the results that the document of a homework holds for one way of practising. */
export function mergeSubmittedAnswers(
  words: readonly WordDetailsModel[],
  practiceType: number | null,
  document: string,
): void {
  merges.get(practiceType)?.(words, parseJson(document))
}
