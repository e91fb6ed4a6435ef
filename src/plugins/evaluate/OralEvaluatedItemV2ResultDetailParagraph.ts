import { decimal, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { fluencyRecord } from './fluency.ts'
import { OralEvaluatedItemV2ResultDetailParagraphSntDetail } from './OralEvaluatedItemV2ResultDetailParagraphSntDetail.ts'
import {
  type OralEvaluatedItemWordScoresProtocolV2,
  wordScoresOf,
} from './OralEvaluatedItemWordScoresProtocolV2.ts'

export class OralEvaluatedItemV2ResultDetailParagraph
  extends jsonRecord({
    snt_details: list(OralEvaluatedItemV2ResultDetailParagraphSntDetail),
    fluency: fluencyRecord,
    score: decimal,
    text,
  })
  implements OralEvaluatedItemWordScoresProtocolV2
{
  get wordScoreList() {
    return wordScoresOf(this.snt_details)
  }
}
