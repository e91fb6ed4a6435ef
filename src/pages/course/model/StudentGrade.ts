import { WireEnum } from '@/plugins/base_kit/base/utils/WireEnum.ts'

/** The school grades that an order can carry. */
export class StudentGrade extends WireEnum<string> {
  static readonly sixthGrade = new StudentGrade('0', '六年级')
  static readonly oneMiddleGrade = new StudentGrade('1', '七年级')
  static readonly twoMiddleGrade = new StudentGrade('2', '八年级')
  static readonly threeMiddleGrade = new StudentGrade('3', '九年级')
  static readonly oneHighGrade = new StudentGrade('4', '高一')
  static readonly twoHighGrade = new StudentGrade('5', '高二')
  static readonly threeHighGrade = new StudentGrade('6', '高三')
  static readonly middleGrade = new StudentGrade('7', '初中')
  static readonly highGrade = new StudentGrade('8', '高中')

  static fromId(id: string | null | undefined): StudentGrade | null {
    return StudentGrade.fromValue(id?.trim())
  }

  get id(): string {
    return this.value
  }
}
