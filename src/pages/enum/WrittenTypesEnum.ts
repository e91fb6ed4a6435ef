import { WireEnum } from '@/plugins/base_kit/base/utils/WireEnum.ts'

/** The question type of a writing item. */
export class WrittenTypesEnum extends WireEnum<string> {
  static readonly singleChoice = new WrittenTypesEnum('1', '单项选择')
  static readonly clozeTest = new WrittenTypesEnum('2', '完型填空')
  static readonly readingComprehension = new WrittenTypesEnum('3', '阅读理解')
  static readonly textCompletion = new WrittenTypesEnum('4', '短文填空')
  static readonly comprehensive = new WrittenTypesEnum('5', '综合填空')
  static readonly singleFill = new WrittenTypesEnum('6', '单项填空')
  static readonly choiceSort = new WrittenTypesEnum('7', '选择排序')
  static readonly completeSentence = new WrittenTypesEnum('8', '补全句子')
  static readonly choiceConnection = new WrittenTypesEnum('9', '选择连线')
  static readonly pictureChoice = new WrittenTypesEnum('10', '看图选择')
  static readonly makeSentence = new WrittenTypesEnum('11', '连词成句')
  static readonly multiChoice = new WrittenTypesEnum('12', '多项选择')
  static readonly readAnswer = new WrittenTypesEnum('13', '阅读回答')
  static readonly answerSheet = new WrittenTypesEnum('100', '答题卡')

  equalOne(list: readonly WrittenTypesEnum[]): boolean {
    return list.includes(this)
  }
}
