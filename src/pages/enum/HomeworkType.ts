import { WireEnum } from '@/plugins/base_kit/base/utils/WireEnum.ts'

/** What a homework or course task item asks for; it decides which screen opens. */
export class HomeworkType extends WireEnum<number> {
  static readonly symbols = new HomeworkType(2, '音标')
  static readonly textOrExpand = new HomeworkType(3, '课文/拓展/趣味配音')
  static readonly writingExam = new HomeworkType(4, '笔试')
  static readonly questionGroup = new HomeworkType(5, '题组')
  static readonly word = new HomeworkType(7, '单词')
  static readonly dub = new HomeworkType(8, '趣味配音')
  static readonly wordGroup = new HomeworkType(9, '单词短语')
  static readonly writeV2 = new HomeworkType(13, '笔试')
  static readonly writeTitle = new HomeworkType(14, '笔试')
  static readonly textV2 = new HomeworkType(24, '新课文')
  static readonly phoneticPlanVideo = new HomeworkType(25, '音标计划视频课程')
  static readonly phoneticPlanHomework = new HomeworkType(26, '音标计划做题')
  static readonly walkMan = new HomeworkType(27, '听读素材')
  static readonly walkManPractice = new HomeworkType(30, '随身听练习')
}
