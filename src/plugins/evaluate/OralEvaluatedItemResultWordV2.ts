import {
  decimal,
  integer,
  jsonRecord,
  list,
  record,
  text,
  truncated,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OralEvaluatedItemResultDetailWordV2 } from './OralEvaluatedItemResultDetailWordV2.ts'
import { OralEvaluatedItemV2ResultInfo } from './OralEvaluatedItemV2ResultInfo.ts'

/** The engine's report of one word. Answer caches keep its JSON form. */
export class OralEvaluatedItemResultWordV2 extends jsonRecord({
  systime: integer,
  wavetime: integer,
  pron: decimal,
  version: text,
  forceout: integer,
  rank: truncated,
  precision: decimal,
  pretime: integer,
  details: list(OralEvaluatedItemResultDetailWordV2),
  overall: decimal,
  info: record(OralEvaluatedItemV2ResultInfo),
  delaytime: integer,
  res: text,
  recordId: text,
  engineType: text,
}) {}
