import { WireEnum } from '@/plugins/base_kit/base/utils/WireEnum.ts'

/** Where words are practised from. */
export class SceneTypeEnum extends WireEnum<number> {
  static readonly wordPractice = new SceneTypeEnum(0, '普通单词练习')
  static readonly vocabularyBook = new SceneTypeEnum(2, '生词本')

  get stringValue(): string {
    return String(this.value)
  }
}
