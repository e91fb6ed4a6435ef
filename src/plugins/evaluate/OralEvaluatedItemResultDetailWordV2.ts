import { isMap } from '@/platform/json.ts'
import { decimal, integer, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OralEvaluatedItemV2ResultDetailWordPhone } from './OralEvaluatedItemV2ResultDetailWordPhone.ts'
import { OralEvaluatedItemV2ResultDetailWordStress } from './OralEvaluatedItemV2ResultDetailWordStress.ts'
import { OralEvaluatedItemV2ResultDetailWordSyllable } from './OralEvaluatedItemV2ResultDetailWordSyllable.ts'
import {
  type OralEvaluatedItemWordScoreProtocolV2,
  wordScoreOf,
} from './OralEvaluatedItemWordScoreProtocolV2.ts'

const syllables = list(OralEvaluatedItemV2ResultDetailWordSyllable)

/** A scored word of a word report. */
export class OralEvaluatedItemResultDetailWordV2
  extends jsonRecord({
    accent: text,
    stress: list(OralEvaluatedItemV2ResultDetailWordStress),
    start: integer,
    // A word of one syllable may come with the syllable alone, without a list around it.
    syllable: {
      ...syllables,
      read: (value, key) => syllables.read(isMap(value) ? [value] : Array.isArray(value) ? value : [], key),
    },
    phone: list(OralEvaluatedItemV2ResultDetailWordPhone),
    end: integer,
    score: decimal,
    char: text,
    dur: integer,
  })
  implements OralEvaluatedItemWordScoreProtocolV2
{
  get wordScore() {
    return wordScoreOf(this.char, this.score)
  }
}
