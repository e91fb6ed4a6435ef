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
) {}
