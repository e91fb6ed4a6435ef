import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { useStatusBarIcons } from '@/toolkit/useStatusBarIcons.ts'
import type { CourseDetailModel } from '../model/CourseDetailModel.ts'
import styles from './CourseHeader.module.css'

interface CourseHeaderProps {
  course: CourseDetailModel
  onBack: () => void
  onTapCalendar: () => void
}

/** 1234567 as "1,234,567" */
const formatParticipantCount = (count: number) => String(count).replace(/\B(?=(\d{3})+$)/g, ',')

/** Stands in place of the app bar: which course it is, who takes part, and the way to its calendar. */
export function CourseHeader({ course, onBack, onTapCalendar }: CourseHeaderProps) {
  useStatusBarIcons('light')
  return (
    <header className={styles.header}>
      <button type="button" aria-label="返回" className={styles.back} onClick={onBack}>
        <img src="assets/images/public/icon_back_white.png" alt="" />
      </button>
      <div className={styles.course}>
        <div className={styles.cover}>{ImageUtils.fill(course.coverUrl)}</div>
        <div className={styles.text}>
          <h1 className={styles.name}>{course.name}</h1>
          <p className={styles.count}>
            <InlinePicture src="assets/images/course/icon_checked.png" />
            {formatParticipantCount(course.registerCount)} 人参与打卡
          </p>
        </div>
        {!course.isLiveCourse && (
          <button type="button" aria-label="打卡日历" className={styles.calendar} onClick={onTapCalendar}>
            <InlinePicture src="assets/images/course/icon_calendar.png" />
          </button>
        )}
      </div>
    </header>
  )
}
