import { OralEvaluateQuestionBaseV2 } from '@/common/evaluate/OralEvaluateQuestionBaseV2.ts'
import { SSOralEvaluateConfigV2 } from '@/common/evaluate/SSOralEvaluateConfigV2.ts'
import { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { VLDuration } from '@/plugins/base_kit/base/extension/VLDuration.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { decimal, integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OralType } from '@/plugins/evaluate/OralType.ts'

const longest = 300
/** For a paragraph that does not tell its times, in seconds. */
const usualLimit = 10

/** A paragraph of a text, with its place in the text's sound in seconds. */
export class Paragraphs extends jsonRecord(
  {
    id: text,
    materialId: text,
    sectionBeginTime: decimal,
    sectionEndTime: decimal,
    originalText: text,
    translatedText: text,
    remark: text,
    /** The longest time to record that the teacher has set, in seconds. */
    oralEvaluateTime: integer,
  },
  {},
  OralEvaluateQuestionBaseV2,
) {
  /** The sound of the whole text, set by who puts the paragraph together. */
  audioUrl: string | null = null

  override createOralEvaluateTask(): VLOralEvaluateTaskV2 | null {
    const { originalText, engineType, id } = this
    if (!VLString.isNotEmpty(originalText)) return null
    const config = SSOralEvaluateConfigV2.of(OralType.paragraph, engineType, originalText)
    return new VLOralEvaluateTaskV2(engineType, id ?? '', config, VLDuration.seconds(this.limit))
  }

  /** The longest time to record, in seconds. */
  private get limit(): number {
    const { oralEvaluateTime, sectionBeginTime, sectionEndTime } = this
    if (oralEvaluateTime !== null && oralEvaluateTime > 0) return oralEvaluateTime
    const length = Math.trunc(sectionEndTime ?? 0) - Math.trunc(sectionBeginTime ?? 0)
    return length > 0 ? Math.min(3 * length, longest) : usualLimit
  }
}
