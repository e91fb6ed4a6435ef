import { decimal, jsonRecord, truncated } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

export class OralEvaluatedItemV2ResultSentenceFluency extends jsonRecord({
  pause: { read: value => (typeof value === 'number' ? Math.trunc(value) : null) },
  overall: decimal,
  speed: truncated,
}) {}
