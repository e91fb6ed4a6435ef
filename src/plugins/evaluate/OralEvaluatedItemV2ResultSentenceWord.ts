import { isMap } from '@/platform/json.ts'
import { decimal, integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { fluencyNumber } from './fluency.ts'
import {
  type OralEvaluatedItemWordScoreProtocolV2,
  wordScoreOf,
} from './OralEvaluatedItemWordScoreProtocolV2.ts'

/** A scored word of a sentence report. */
export class OralEvaluatedItemV2ResultSentenceWord
  extends jsonRecord({
    start: integer,
    fluency: {
      read: (value, key) =>
        isMap(value) || typeof value === 'number' ? fluencyNumber.read(value, key) : null,
    },
    stressscore: integer,
    sensescore: integer,
    tonescore: integer,
    liaisonref: integer,
    char: text,
    senseref: integer,
    stressref: integer,
    accent: text,
    toneref: integer,
    end: integer,
    score: decimal,
    liaisonscore: integer,
    dur: integer,
  })
  implements OralEvaluatedItemWordScoreProtocolV2
{
  get wordScore() {
    return wordScoreOf(this.char, this.score)
  }
}
