import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { CourseOverviewModel } from '../model/CourseOverviewModel.ts'
import styles from './OfferedCourseCard.module.css'

/** A course in which the pupil can enrol. */
export function OfferedCourseCard({ course, onTap }: { course: CourseOverviewModel; onTap: () => void }) {
  const { displayOriginalPrice } = course
  return (
    <button type="button" className={styles.card} onClick={onTap}>
      {ImageUtils.fill(course.coverUrl)}
      {course.hasPriceTag && <strong className={styles.offer}>{course.priceTag}</strong>}
      {course.isTrainingCamp && <small className={styles.camp}>训练营</small>}
      <span className={styles.text}>
        <strong className={styles.name}>{course.name}</strong>
        <span className={styles.description}>{course.description}</span>
        <span className={styles.line}>
          <span className={styles.count}>{course.registerCount}人已报名</span>
          {displayOriginalPrice && <s className={styles.before}>{displayOriginalPrice}</s>}
          <strong className={styles.price}>{course.displayPrice}</strong>
        </span>
      </span>
    </button>
  )
}
