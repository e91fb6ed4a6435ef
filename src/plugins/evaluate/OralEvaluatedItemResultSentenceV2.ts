import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import {
  decimal,
  integer,
  jsonRecord,
  list,
  record,
  text,
  truncated,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { fluencyRecord } from './fluency.ts'
import { OralEvaluatedItemV2ResultInfo } from './OralEvaluatedItemV2ResultInfo.ts'
import { OralEvaluatedItemV2ResultSentenceRhythm } from './OralEvaluatedItemV2ResultSentenceRhythm.ts'
import { OralEvaluatedItemV2ResultSentenceStatic } from './OralEvaluatedItemV2ResultSentenceStatic.ts'
import { OralEvaluatedItemV2ResultSentenceWord } from './OralEvaluatedItemV2ResultSentenceWord.ts'
import {
  type OralEvaluatedItemWordScoresProtocolV2,
  wordScoresOf,
} from './OralEvaluatedItemWordScoresProtocolV2.ts'

/** The engine's report of a sentence. Answer caches keep its JSON form. */
export class OralEvaluatedItemResultSentenceV2
  extends jsonRecord({
    systime: integer,
    fluency: {
      ...fluencyRecord,
      read: (value, key) => fluencyRecord.read(typeof value === 'number' ? { overall: value } : value, key),
    },
    wavetime: integer,
    pron: decimal,
    integrity: decimal,
    rhythm: record(OralEvaluatedItemV2ResultSentenceRhythm),
    version: text,
    details: list(OralEvaluatedItemV2ResultSentenceWord),
    forceout: integer,
    rank: truncated,
    overall: {
      read: (value, key) => decimal.read(typeof value === 'string' ? VLString.toDouble(value) : value, key),
    },
    precision: decimal,
    accuracy: decimal,
    statics: list(OralEvaluatedItemV2ResultSentenceStatic),
    info: record(OralEvaluatedItemV2ResultInfo),
    delaytime: integer,
    pretime: integer,
    res: text,
    engineType: text,
  })
  implements OralEvaluatedItemWordScoresProtocolV2
{
  get wordScoreList() {
    return wordScoresOf(this.details)
  }
}
