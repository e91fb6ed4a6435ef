import { WireEnum } from '@/plugins/base_kit/base/utils/WireEnum.ts'

/** One way of practising words. */
export class WordExamType extends WireEnum<number> {
  static readonly wordRead = new WordExamType(1, '朗读单词', '郎')
  static readonly wordLookAndChoiceMeanings = new WordExamType(2, '看词选义', '义')
  static readonly wordLookAndChoice = new WordExamType(3, '看义选词', '词')
  static readonly wordListenAndWrite = new WordExamType(4, '听音拼写', '拼')
  static readonly wordSymbols = new WordExamType(5, '识读音标', '识')
  static readonly wordListenAndChoiceMeanings = new WordExamType(6, '听词选义', '听')
  static readonly wordSelfCheck = new WordExamType(7, '快速过词', '过')
  static readonly playAll = new WordExamType(8, '播放全部', '播')
  static readonly wordListenSpellWord = new WordExamType(17, '听音拼词', '听')
  static readonly wordListenSpellPhonetic = new WordExamType(18, '听音拼音', '听')
  static readonly wordReadSpellPhonetic = new WordExamType(19, '看词拼音', '拼')
  static readonly wordReadPhoneticSellWord = new WordExamType(20, '看音拼词', '拼')

  constructor(
    value: number,
    label: string,
    readonly mark: string,
  ) {
    super(value, label)
  }

  get stringValue(): string {
    return String(this.value)
  }
}
