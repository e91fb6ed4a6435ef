import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { decimal, integer, jsonRecord, text, truncated } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import {
  type OralEvaluatedItemWordScoreProtocolV2,
  wordScoreOf,
} from './OralEvaluatedItemWordScoreProtocolV2.ts'

/** A scored word of a paragraph; `char` holds its punctuation too. */
export class OralEvaluatedItemV2ResultDetailParagraphSntDetail
  extends jsonRecord({
    accent: text,
    dur: truncated,
    start: truncated,
    score: decimal,
    end: truncated,
    fake_pron: integer,
    char: text,
    dp_type: truncated,
  })
  implements OralEvaluatedItemWordScoreProtocolV2
{
  get wordScore() {
    const { char } = this
    return VLString.isNotEmpty(char)
      ? wordScoreOf(VLString.replaceNonEnglishPunctuations(char), this.score)
      : null
  }
}
