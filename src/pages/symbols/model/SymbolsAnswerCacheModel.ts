import type { WordReadingAnswerCache } from '@/pages/word/model/cache/WordReadingAnswerCache.ts'
import { forgiving, integer, jsonRecord, list, orNull } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { SymbolsWordReadingAnswerCache } from './SymbolsWordReadingAnswerCache.ts'

/** What the pupil has read of a phonetic symbol and not yet handed in. */
export class SymbolsAnswerCacheModel extends jsonRecord(
  forgiving({
    wordReading: orNull({
      ...list(SymbolsWordReadingAnswerCache),
      read: SymbolsWordReadingAnswerCache.fromJsonList,
    }),
    /** In seconds. */
    wordReadingTime: { ...integer, initial: () => 0 },
  }),
) {
  /** By the ids of the words. */
  get readings(): Map<string, WordReadingAnswerCache> {
    return new Map(this.wordReading?.map(answer => [answer.id ?? '', answer.toReading()]))
  }
}
