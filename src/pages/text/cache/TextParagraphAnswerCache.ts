import {
  decimal,
  integer,
  jsonRecord,
  orNull,
  record,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'

/** How the pupil has read one paragraph. */
export class TextParagraphAnswerCache extends jsonRecord({
  score: decimal,
  accuracyScore: decimal,
  integrityScore: decimal,
  fluencyScore: decimal,
  /** The uploaded recording. */
  audioUrl: text,
  /** In milliseconds. */
  audioDuration: integer,
  ext: orNull(record(OralEvaluatedItemV2)),
}) {}
