import { decimal, integer, jsonRecord } from './jsonRecord.ts'

export class OralEvaluatedItemV2ResultSentenceRhythm extends jsonRecord({
  overall: decimal,
  stress: decimal,
  tone: integer,
  sense: integer,
}) {}
