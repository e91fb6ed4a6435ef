import { integer, jsonRecord, lenientDecimal } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** What the engine says of the recording's sound. */
export class OralEvaluatedItemV2ResultInfo extends jsonRecord({
  tipId: integer,
  clip: lenientDecimal,
  snr: lenientDecimal,
  volume: integer,
}) {}
