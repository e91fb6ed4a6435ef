import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import type { CourseCatalogModel } from '../model/CourseCatalogModel.ts'
import styles from './LessonChoice.module.css'

interface LessonChoiceProps {
  lessons: readonly CourseCatalogModel[]
  /** The lesson that plays. */
  currentId?: string | null
  /** What stands small behind a name. */
  labelOf?: (lesson: CourseCatalogModel) => string | null
  onChoose: (lesson: CourseCatalogModel) => void
}

/** The catalogue of a course in a sheet, which a choice closes. */
export function LessonChoice({ lessons, currentId = null, labelOf, onChoose }: LessonChoiceProps) {
  const { navigator, route } = useBuildContext()
  const choose = (lesson: CourseCatalogModel) => {
    if (!route?.isActive) return
    navigator.removeRoute(route)
    onChoose(lesson)
  }
  return lessons.map((lesson, index) => {
    const isCurrent = lesson.id.trim() === currentId
    return (
      <button
        key={index}
        type="button"
        className={`${styles.lesson} ${isCurrent ? styles.current : ''}`}
        aria-current={isCurrent}
        onClick={() => choose(lesson)}
      >
        <span className={styles.name}>{lesson.name}</span>
        {labelOf && <small className={styles.label}>{labelOf(lesson)}</small>}
        {isCurrent && <InlinePicture src="assets/images/course/icon_current.png" className={styles.mark} />}
      </button>
    )
  })
}
