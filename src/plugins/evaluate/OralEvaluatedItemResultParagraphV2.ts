import {
  decimal,
  integer,
  jsonRecord,
  list,
  record,
  text,
  truncated,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { fluencyNumber } from './fluency.ts'
import { OralEvaluatedItemV2ResultDetailParagraph } from './OralEvaluatedItemV2ResultDetailParagraph.ts'
import { OralEvaluatedItemV2ResultInfo } from './OralEvaluatedItemV2ResultInfo.ts'
import type { OralEvaluatedItemWordScoresProtocolV2 } from './OralEvaluatedItemWordScoresProtocolV2.ts'

/** The engine's report of a whole text. Answer caches keep its JSON form. */
export class OralEvaluatedItemResultParagraphV2
  extends jsonRecord({
    systime: integer,
    wavetime: integer,
    pron: decimal,
    version: text,
    details: list(OralEvaluatedItemV2ResultDetailParagraph),
    forceout: integer,
    rank: truncated,
    precision: decimal,
    pretime: integer,
    overall: decimal,
    fluency: fluencyNumber,
    integrity: decimal,
    accuracy: decimal,
    info: record(OralEvaluatedItemV2ResultInfo),
    delaytime: integer,
    res: text,
    engineType: text,
  })
  implements OralEvaluatedItemWordScoresProtocolV2
{
  get wordScoreList() {
    return (this.details ?? []).flatMap(paragraph => paragraph.wordScoreList)
  }
}
