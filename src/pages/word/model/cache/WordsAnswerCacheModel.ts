import type { JsonMap } from '@/platform/json.ts'
import { type Field, integer, jsonRecord, list, orNull } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { WordChoiceAnswerCache } from './WordChoiceAnswerCache.ts'
import { WordReadingAnswerCache } from './WordReadingAnswerCache.ts'
import { WordWritingAnswerCache } from './WordWritingAnswerCache.ts'

const readings: Field<WordReadingAnswerCache[]> = orNull({
  ...list(WordReadingAnswerCache),
  read: WordReadingAnswerCache.fromJsonList,
})

const answers = <T extends { toJson(): JsonMap }>(
  read: (value: unknown) => Map<string, T> | null,
): Field<Map<string, T>> =>
  orNull({
    read,
    write: all => Object.fromEntries([...all].map(([wordId, answer]) => [wordId, answer.toJson()])),
  })

const choices = answers(WordChoiceAnswerCache.fromJsonToMap)
const writings = answers(WordWritingAnswerCache.fromJsonToMap)

/** Seconds. */
const time = { read: integer.read, initial: () => 0 }

/** The parts by the values of their `WordExamType`. */
export const wordAnswerParts = {
  1: 'wordReading',
  2: 'lookAndChooseMeaning',
  3: 'lookAndChooseWord',
  4: 'listenAndWriteWord',
  5: 'wordPhoneticReading',
  6: 'listenAndChooseMeaning',
  17: 'listenAndSpellWord',
  18: 'listenAndSpellPhonetic',
  19: 'readSpellPhonetic',
  20: 'readPhoneticSpellWord',
} as const

type PartKey = (typeof wordAnswerParts)[keyof typeof wordAnswerParts]

const partOf = (practiceType: number): PartKey | undefined => Reflect.get(wordAnswerParts, practiceType)

/**
 * What the pupil has answered of one word homework and not yet handed in, with the seconds spent. Each way of
 * practising has a part, which is null while nothing of it is there; answers lie under the ids of their words, those to
 * phonetic parts under the id, "_" and the place of the part in the word.
 */
export class WordsAnswerCacheModel extends jsonRecord({
  wordReading: readings,
  wordReadingTime: time,
  lookAndChooseMeaning: choices,
  lookAndChooseMeaningTime: time,
  lookAndChooseWord: choices,
  lookAndChooseWordTime: time,
  listenAndWriteWord: writings,
  listenAndWriteWordTime: time,
  wordPhoneticReading: readings,
  wordPhoneticReadingTime: time,
  listenAndChooseMeaning: choices,
  listenAndChooseMeaningTime: time,
  listenAndSpellWord: choices,
  listenAndSpellWordTime: time,
  listenAndSpellPhonetic: choices,
  listenAndSpellPhoneticTime: time,
  readSpellPhonetic: choices,
  readSpellPhoneticTime: time,
  readPhoneticSpellWord: choices,
  readPhoneticSpellWordTime: time,
}) {
  /** Whether a way of practising, named by the value of its `WordExamType`, has answers. */
  hasAnswers(practiceType: number): boolean {
    const part = partOf(practiceType)
    const found = part && this[part]
    return found ? (Array.isArray(found) ? found.length : found.size) > 0 : false
  }

  /** The seconds spent in a way of practising. */
  timeOf(practiceType: number): number {
    const part = partOf(practiceType)
    return part ? this[`${part}Time`] : 0
  }

  setTime(practiceType: number, seconds: number): void {
    const part = partOf(practiceType)
    if (part) this[`${part}Time`] = seconds
  }

  /** Forgets answers and time of a way of practising. */
  clearAnswers(practiceType: number): void {
    const part = partOf(practiceType)
    if (!part) return
    this[part] = null
    this[`${part}Time`] = 0
  }
}
