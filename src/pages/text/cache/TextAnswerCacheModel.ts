import { AnswerParts } from '@/common/cache/AnswerParts.ts'
import {
  byKey,
  forgiving,
  integer,
  jsonRecord,
  list,
  orNull,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { SentenceList } from './SentenceList.ts'
import { TextParagraphAnswerCache } from './TextParagraphAnswerCache.ts'
import { TextWordAnswerCache } from './TextWordAnswerCache.ts'

/** Seconds. */
const time = { read: integer.read, initial: () => 0 }

/** The parts by the values of their `TextPracticeType`. */
const parts = {
  1: 'textParagraph',
  2: 'textSentenceReading',
  5: 'textSentenceRecite',
  7: 'textWordReading',
}

/**
 * What the pupil has answered of one text and not yet handed in, with the seconds spent. Each way of practising has a
 * part, which is null while nothing of it is there; answers lie under the ids of their paragraphs or sentences. A part
 * that cannot be read is missing, and leaves the others alone.
 */
export class TextAnswerCacheModel extends AnswerParts(
  jsonRecord(
    forgiving({
      textParagraph: orNull(byKey(TextParagraphAnswerCache)),
      textParagraphTime: time,
      textSentenceReading: orNull(byKey(SentenceList)),
      textSentenceReadingTime: time,
      textSentenceRecite: orNull(byKey(SentenceList)),
      textSentenceReciteTime: time,
      textWordReading: orNull(list(TextWordAnswerCache)),
      textWordReadingTime: time,
    }),
  ),
  parts,
) {}
