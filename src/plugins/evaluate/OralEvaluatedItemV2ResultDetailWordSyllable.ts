import { decimal, integer, jsonRecord, text } from './jsonRecord.ts'

export class OralEvaluatedItemV2ResultDetailWordSyllable extends jsonRecord({
  char: text,
  score: decimal,
  end: integer,
  start: integer,
}) {}
