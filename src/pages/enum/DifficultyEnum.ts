import { WireEnum } from '@/plugins/base_kit/base/utils/WireEnum.ts'

/** The difficulty levels that the dubbing catalogue can be filtered by. */
export class DifficultyEnum extends WireEnum<number> {
  static readonly primary = new DifficultyEnum(2, '初级')
  static readonly intermediate = new DifficultyEnum(3, '中级')
  static readonly senior = new DifficultyEnum(4, '高级')
  static readonly professional = new DifficultyEnum(5, '专业')
}
