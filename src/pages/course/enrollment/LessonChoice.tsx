import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { CourseCatalogModel } from '../model/CourseCatalogModel.ts'
import styles from './LessonChoice.module.css'

interface LessonChoiceProps {
  lessons: readonly CourseCatalogModel[]
  onChoose: (lesson: CourseCatalogModel) => void
}

/** The catalogue of a course in a sheet, which a choice closes. */
export function LessonChoice({ lessons, onChoose }: LessonChoiceProps) {
  const { navigator, route } = useBuildContext()
  const choose = (lesson: CourseCatalogModel) => {
    if (!route?.isActive) return
    navigator.removeRoute(route)
    onChoose(lesson)
  }
  return lessons.map((lesson, index) => (
    <button key={index} type="button" className={styles.lesson} onClick={() => choose(lesson)}>
      {lesson.name}
    </button>
  ))
}
