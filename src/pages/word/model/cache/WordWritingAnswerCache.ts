import { jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { readWordAnswers, type WordAnswerCache, wordAnswerFields } from './WordAnswerCache.ts'

/** An answer that the pupil has typed. */
export class WordWritingAnswerCache
  extends jsonRecord(wordAnswerFields(text))
  implements WordAnswerCache<string>
{
  static fromJsonToMap(value: unknown): Map<string, WordWritingAnswerCache> | null {
    return readWordAnswers(value, each => WordWritingAnswerCache.fromJson(each))
  }
}
