import { WireEnum } from '@/plugins/base_kit/base/utils/WireEnum.ts'

/** One way of practising a text. */
export class TextPracticeType extends WireEnum<number> {
  static readonly fullReading = new TextPracticeType(1, '通篇朗读')
  static readonly repeatBySentence = new TextPracticeType(2, '逐句跟读')
  static readonly reciteBySentence = new TextPracticeType(5, '逐句背诵')
  static readonly wordReading = new TextPracticeType(7, '单词朗读')
}
