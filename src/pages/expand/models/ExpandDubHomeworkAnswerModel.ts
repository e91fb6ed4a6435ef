import { AppAnswerTools } from '@/common/tools/AppAnswerTools.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { forgiving, jsonRecord, lenientDecimal, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'

const AnswerRecord = jsonRecord(
  forgiving({ id: lenientText, infoUrl: text, score: lenientDecimal, totalScore: lenientDecimal }),
)
type AnswerFields = InstanceType<typeof AnswerRecord>
const Base: new () => AnswerFields = AnswerRecord

/** A dub that was handed in as homework. */
export class ExpandDubHomeworkAnswerModel extends Base {
  declare infoUrl: string

  constructor(infoUrl: string, more: Partial<AnswerFields> = {}) {
    super()
    Object.assign(this, more, { infoUrl })
  }

  /** Null without the address of its document. */
  static fromJson(json: unknown): ExpandDubHomeworkAnswerModel | null {
    const { infoUrl, ...more } = AnswerRecord.fromJson(asMap(json) ?? {})
    return VLString.isNotEmpty(infoUrl) ? new ExpandDubHomeworkAnswerModel(infoUrl, more) : null
  }

  /** The document of the dub; null when there is none, or none that can be read. */
  loadAnswerData(userId: string | null): Promise<JsonMap | null> {
    return AppAnswerTools.loadDocument(this.infoUrl, userId)
  }
}
