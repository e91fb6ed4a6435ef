import { decimal, jsonRecord, orNull, record, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'

/** How the pupil has read one sentence. */
export class SentenceList extends jsonRecord({
  sentenceId: text,
  /** The uploaded recording. */
  audioUrl: text,
  /** In seconds. */
  audioDuration: decimal,
  score: decimal,
  /** This and the two below are missing where only the whole is scored. */
  accuracyScore: decimal,
  integrityScore: decimal,
  fluencyScore: decimal,
  ext: orNull(record(OralEvaluatedItemV2)),
}) {}
