import { integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

export class OralEvaluatedItemV2ResultDetailWordStress extends jsonRecord({
  ref: integer,
  score: integer,
  char: text,
}) {}
