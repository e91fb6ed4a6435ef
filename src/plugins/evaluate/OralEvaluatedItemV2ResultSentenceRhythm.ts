import { decimal, integer, jsonRecord } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

export class OralEvaluatedItemV2ResultSentenceRhythm extends jsonRecord({
  overall: decimal,
  stress: decimal,
  tone: integer,
  sense: integer,
}) {}
