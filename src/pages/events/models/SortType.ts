import { WireEnum } from '@/plugins/base_kit/base/utils/WireEnum.ts'

/** By what the entries of an event are sorted, with the name of the column. */
export class SortType extends WireEnum<string> {
  static readonly submitTime = new SortType('publish', '提交时间')
  static readonly score = new SortType('score', '得分')
  static readonly likeCount = new SortType('totalLikes', '点赞数')
}
