import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import { jsonRecord, orNull, record, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'

/** How the pupil has read one word of a text. */
export class TextWordAnswerCache extends jsonRecord({
  wordId: { ...text, initial: () => '' },
  wordName: text,
  score: { read: (value: unknown) => JsonUtils.tryGetDouble({ value }, 'value') },
  /** The uploaded recording. */
  audioUrl: text,
  result: orNull(record(OralEvaluatedItemV2)),
}) {}
