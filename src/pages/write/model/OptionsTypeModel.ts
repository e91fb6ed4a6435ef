import { StringUtils } from '@/common/utils/StringUtils.ts'
import { VLMetaDataDouble } from '@/plugins/base_kit/base/extension/VLMetaData.ts'
import { bool, decimal, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** One option to choose from: a letter, a point and its content, or a picture. */
export class OptionsTypeModel extends jsonRecord({
  id: text,
  text,
  fileUrl: text,
  /** Whether it is a right one. */
  answer: bool,
  seq: decimal,
}) {
  /** The pupil has chosen it. */
  isChoice = false
  /** Another blank or picture of the question has it already, so it is shown in grey. */
  isSelect = false

  /** The content alone. */
  get getText(): string {
    return StringUtils.getBehind(this.text) ?? ''
  }

  /** The letter, empty when there is none, and the content. */
  get optionAndContent(): VLMetaDataDouble<string, string> {
    const whole = this.text ?? ''
    const point = whole.indexOf('.')
    if (point < 0) return new VLMetaDataDouble('', whole)
    return new VLMetaDataDouble(whole.slice(0, point).trim(), whole.slice(point + 1).trim())
  }

  /** What a blank shows of the option, whatever stands between its letter and its content. */
  get letter(): string {
    return (this.text ?? '').trim().charAt(0)
  }
}
