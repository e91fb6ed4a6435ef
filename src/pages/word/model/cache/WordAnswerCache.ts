import { isMap, type JsonMap } from '@/platform/json.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import { type Field, integer, orNull } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'

/** The answer to one word of a quiz. */
export interface WordAnswerCache<T> {
  /** From 0 to 100. */
  score: number | null
  /** Whether the last answer was right. */
  flag: boolean
  answer: T | null
  /** How often the pupil has answered wrong. */
  wrongNum: number
}

export const wordAnswerFields = <T>(answer: Field<T>) => ({
  score: {
    read: (value: unknown) => JsonUtils.getDouble({ value }, 'value'),
    absent: () => 0,
  },
  flag: {
    read: (flag: unknown) => JsonUtils.getBool({ flag }, 'flag'),
    absent: (key: string, json: JsonMap) => JsonUtils.getBool(json, key),
    initial: (): boolean => false,
  },
  answer: orNull(answer),
  wrongNum: {
    read: integer.read,
    absent: (_key: string, json: JsonMap) => (JsonUtils.getBool(json, 'flag') ? 0 : 1),
    initial: () => 0,
  },
})

/** Answers by the ids of their words. Null when the value is no map, or one of them cannot be read. */
export function readWordAnswers<T>(value: unknown, read: (json: unknown) => T): Map<string, T> | null {
  if (!isMap(value)) return null
  try {
    return new Map(Object.entries(value).map(([wordId, answer]) => [wordId, read(answer)]))
  } catch (error) {
    VLLog.w('WordAnswerCache', String(error))
    return null
  }
}
