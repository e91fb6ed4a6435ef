import { integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** The score of one phone over a whole sentence; `char` is the engine's phone code. */
export class OralEvaluatedItemV2ResultSentenceStatic extends jsonRecord({
  score: integer,
  count: integer,
  char: text,
}) {}
