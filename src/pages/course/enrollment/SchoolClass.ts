import { StringUtils } from '@/common/utils/StringUtils.ts'
import { asMap } from '@/platform/json.ts'
import { StudentGrade } from '../model/StudentGrade.ts'

/** The grade and the class that an order names. */
export interface SchoolClass {
  /** As the order sends it; empty while it is not known. */
  gradeId: string
  className: string
  /** From the pupil's record, and not to be changed. */
  isKnown: boolean
}

export const unknownClass: SchoolClass = { gradeId: '', className: '', isKnown: false }

/** The class as the server has it, null when there is none. */
export function readClass(data: unknown, className: string): SchoolClass | null {
  const clazz = asMap(data)
  if (!clazz) return null
  const gradeId = String(clazz.gradeId ?? '').trim()
  const isNumber = /^[+-]?\d+$/.test(gradeId)
  return {
    gradeId: isNumber ? String(StringUtils.readInt(gradeId)) : '',
    className: String(clazz.name ?? className),
    isKnown: true,
  }
}

export const gradeOf = ({ gradeId }: SchoolClass): StudentGrade | null => StudentGrade.fromId(gradeId)
