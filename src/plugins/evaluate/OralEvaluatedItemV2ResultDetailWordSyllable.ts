import { decimal, integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

export class OralEvaluatedItemV2ResultDetailWordSyllable extends jsonRecord({
  char: text,
  score: decimal,
  end: integer,
  start: integer,
}) {}
