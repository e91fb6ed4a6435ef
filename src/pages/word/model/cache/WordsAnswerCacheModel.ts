import { AnswerParts } from '@/common/cache/AnswerParts.ts'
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

/**
 * What the pupil has answered of one word homework and not yet handed in, with the seconds spent. Each way of
 * practising has a part, which is null while nothing of it is there; answers lie under the ids of their words, those to
 * phonetic parts under the id, "_" and the place of the part in the word.
 */
export class WordsAnswerCacheModel extends AnswerParts(
  jsonRecord({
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
  }),
  wordAnswerParts,
) {}
