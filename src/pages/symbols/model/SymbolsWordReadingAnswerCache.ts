import { WordReadingAnswerCache } from '@/pages/word/model/cache/WordReadingAnswerCache.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { jsonRecord, orNull, record, text, wholeList } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OralEvaluatedItemResultWordV2 } from '@/plugins/evaluate/OralEvaluatedItemResultWordV2.ts'

/** How the pupil has read one word of a phonetic symbol, as it is kept and handed in. */
export class SymbolsWordReadingAnswerCache extends jsonRecord({
  id: text,
  name: text,
  /** With one decimal; null when the engine gave none. */
  score: text,
  result: orNull(record(OralEvaluatedItemResultWordV2)),
  /** The uploaded recording. */
  audioUrl: text,
}) {
  /** Null when the value is no list, or one of them cannot be read. */
  static fromJsonList(value: unknown): SymbolsWordReadingAnswerCache[] | null {
    return wholeList(SymbolsWordReadingAnswerCache, value)
  }

  static ofReading(reading: WordReadingAnswerCache): SymbolsWordReadingAnswerCache {
    const { wordId: id, wordName: name, score, result, audioUrl } = reading
    const fields = { id, name, score: score?.toFixed(1) ?? null, result, audioUrl }
    return Object.assign(new SymbolsWordReadingAnswerCache(), fields)
  }

  toReading(): WordReadingAnswerCache {
    const { id, name: wordName, result, audioUrl } = this
    const fields = { wordId: id ?? '', wordName, score: this.points, result, audioUrl }
    return Object.assign(new WordReadingAnswerCache(), fields)
  }

  /** The score as a number; null when there is none. */
  get points(): number | null {
    return this.score === null ? null : VLString.toDouble(this.score)
  }
}
