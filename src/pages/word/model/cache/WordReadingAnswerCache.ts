import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import {
  integer,
  jsonRecord,
  orNull,
  record,
  text,
  wholeList,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OralEvaluatedItemResultWordV2 } from '@/plugins/evaluate/OralEvaluatedItemResultWordV2.ts'

/** How the pupil has read one word aloud. */
export class WordReadingAnswerCache extends jsonRecord({
  wordId: { ...text, initial: () => '' },
  wordName: text,
  /** Null until the word has been scored. */
  score: { read: (value: unknown) => JsonUtils.tryGetDouble({ value }, 'value') },
  /** The uploaded recording. */
  audioUrl: text,
  materialType: integer,
  result: orNull(record(OralEvaluatedItemResultWordV2)),
}) {
  /** Null when the value is no list, or one of them cannot be read. */
  static fromJsonList(value: unknown): WordReadingAnswerCache[] | null {
    return wholeList(WordReadingAnswerCache, value)
  }
}
