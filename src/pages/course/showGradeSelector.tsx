import { SheetFrame } from '@/plugins/base_ui/widgets/SheetFrame.tsx'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { StudentGrade } from './model/StudentGrade.ts'
import styles from './showGradeSelector.module.css'

/** The last two stand for whole schools and are no pupil's grade. */
const offered = StudentGrade.members().slice(0, 7)

/** Lets the pupil choose the grade of an order; null when they leave without one. */
export function showGradeSelector(context: BuildContext): Promise<StudentGrade | null> {
  return showModal<StudentGrade>(context, close => (
    <SheetFrame title="选择年级" onClose={close}>
      {offered.map(grade => (
        <button key={grade.id} type="button" className={styles.row} onClick={() => close(grade)}>
          {grade.label}
        </button>
      ))}
    </SheetFrame>
  ))
}
