import { WireEnum } from '@/plugins/base_kit/base/utils/WireEnum.ts'

/** The kind of a practice that belongs to a listening material. */
export class WalkmanPracticeEnum extends WireEnum<number> {
  static readonly hear = new WalkmanPracticeEnum(1, '听说题组')
  static readonly write = new WalkmanPracticeEnum(2, '笔试题组')
  static readonly reading = new WalkmanPracticeEnum(3, '听读素材')
}
