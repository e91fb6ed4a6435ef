import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { useNotified } from '@/toolkit/useNotified.ts'
import type { CourseViewing } from '../playback/CourseViewing.ts'
import styles from './LessonSummary.module.css'

interface LessonSummaryProps {
  viewing: CourseViewing
  /** Where there is no bar for it. */
  onOpenCatalogue: (() => void) | null
}

/** Which lesson it is. */
export function LessonSummary({ viewing, onOpenCatalogue }: LessonSummaryProps) {
  const lesson = useNotified(viewing, () => viewing.session?.currentLesson ?? viewing.lesson)
  return (
    <header className={styles.summary}>
      <div className={styles.text}>
        <h1>{lesson ? lesson.name : '尚未选择课时'}</h1>
        <p>
          <InlinePicture src="assets/images/course/icon_plays_gray.png" className={styles.icon} />
          {lesson?.playCount ?? 0}
          <InlinePicture src="assets/images/course/icon_pages_gray.png" className={styles.icon} />
          {lesson?.pdfPage ?? 0}页
        </p>
      </div>
      {onOpenCatalogue && (
        <button type="button" aria-label="课程目录" className={styles.catalogue} onClick={onOpenCatalogue}>
          <InlinePicture src="assets/images/course/icon_list.png" />
        </button>
      )}
    </header>
  )
}
