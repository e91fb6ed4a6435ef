import { integer, jsonRecord, text } from './jsonRecord.ts'

export class OralEvaluatedItemV2ResultDetailWordStress extends jsonRecord({
  ref: integer,
  score: integer,
  char: text,
}) {}
