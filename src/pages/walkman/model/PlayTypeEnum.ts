import { WireEnum } from '@/plugins/base_kit/base/utils/WireEnum.ts'

/** What the listening player does at the end of a material. */
export class PlayTypeEnum extends WireEnum<number> {
  static readonly cycle = new PlayTypeEnum(0, '列表播放')
  static readonly random = new PlayTypeEnum(1, '随机播放')
  static readonly single = new PlayTypeEnum(2, '单个循环')
}
