import { jsonRecord, list, text, wholeList } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { SymbolsWordReadingAnswerCache } from './SymbolsWordReadingAnswerCache.ts'

/** How the pupil has read the words with the same letters for a sound, in free practice. */
export class SymbolsAnswerInfoModel extends jsonRecord({
  /** Of the symbol, not of the letters. */
  id: text,
  /** The scores of the words, added up. */
  score: text,
  wordList: list(SymbolsWordReadingAnswerCache),
}) {
  /** Null when the value is no list, or one of them cannot be read. */
  static fromJsonList(value: unknown): SymbolsAnswerInfoModel[] | null {
    return wholeList(SymbolsAnswerInfoModel, value)
  }
}
