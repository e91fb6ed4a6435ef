import type { WordReadingAnswerCache } from '@/pages/word/model/cache/WordReadingAnswerCache.ts'
import {
  bool,
  forgiving,
  integer,
  jsonRecord,
  list,
  optional,
  orNull,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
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
    /** The homework was still to be done when the pupil began. */
    wasOpen: optional(bool),
  }),
) {
  /** By the ids of the words. */
  get readings(): Map<string, WordReadingAnswerCache> {
    return new Map(this.wordReading?.map(answer => [answer.id ?? '', answer.toReading()]))
  }
}
