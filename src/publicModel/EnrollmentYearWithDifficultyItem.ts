import { DifficultyEnum } from '@/pages/enum/DifficultyEnum.ts'

/** A row of the difficulty filter. */
export class EnrollmentYearWithDifficultyItem {
  isPicked = false

  constructor(readonly difficulty: DifficultyEnum) {}

  /** Fresh rows at each call, from easy to hard. */
  static get allEnrollmentYearWithGradeItems(): EnrollmentYearWithDifficultyItem[] {
    return DifficultyEnum.members().map(each => new EnrollmentYearWithDifficultyItem(each))
  }
}
