import { StringUtils } from '@/common/utils/StringUtils.ts'
import { decimal, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** An option of the older form, which the module only passes on. */
export class OptionList extends jsonRecord({
  id: text,
  score: decimal,
  text,
  fileUrl: text,
  answer: text,
  answerText: text,
}) {
  get getText(): string {
    return StringUtils.getBehind(this.text) ?? ''
  }
}
