import { jsonRecord, record, texts } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { TitleType } from '../TitleType.ts'
import { readWordAnswers, type WordAnswerCache, wordAnswerFields } from './WordAnswerCache.ts'

/** Has no key in the JSON form while it is null. */
const textList = { read: texts.read, write: (value: string[]) => value }

/** An answer that the pupil has chosen from options, or put together from parts. */
export class WordChoiceAnswerCache
  extends jsonRecord({
    /** The answer is the word's own question, with the choice marked in its options. */
    ...wordAnswerFields(record(TitleType)),
    /** The parts that the pupil has put together. */
    selectedSyllables: textList,
    /** All parts, in the order in which they were offered. */
    shuffledOptions: textList,
  })
  implements WordAnswerCache<TitleType>
{
  static fromJsonToMap(value: unknown): Map<string, WordChoiceAnswerCache> | null {
    return readWordAnswers(value, each => WordChoiceAnswerCache.fromJson(each))
  }
}
