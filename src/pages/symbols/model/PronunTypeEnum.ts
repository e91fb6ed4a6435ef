import { WireEnum } from '@/plugins/base_kit/base/utils/WireEnum.ts'

/** The kind of a sound. */
export class PronunTypeEnum extends WireEnum<number> {
  static readonly longVowel = new PronunTypeEnum(0, '长元音')
  static readonly shortVowel = new PronunTypeEnum(1, '短元音')
  static readonly diphthong = new PronunTypeEnum(2, '双元音')
  static readonly voicelessConsonant = new PronunTypeEnum(3, '清辅音')
  static readonly voiceConsonant = new PronunTypeEnum(4, '浊辅音')
  static readonly nasal = new PronunTypeEnum(5, '鼻音')
  static readonly semivowel = new PronunTypeEnum(6, '半元音')
}
