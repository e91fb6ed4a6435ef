import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import type { CourseDetailModel } from '../model/CourseDetailModel.ts'
import styles from './EnrollmentBar.module.css'

interface EnrollmentBarProps {
  course: CourseDetailModel
  onTapCatalogue: () => void
  onTapEnroll: () => void
}

/** The catalogue of a course, its price and the button that orders it. */
export function EnrollmentBar({ course, onTapCatalogue, onTapEnroll }: EnrollmentBarProps) {
  const { registered, registerCount, originalPriceText, priceText } = course
  return (
    <footer className={styles.bar}>
      <button type="button" className={styles.catalogue} onClick={onTapCatalogue}>
        <InlinePicture src="assets/images/course/icon_catalogue.png" />
        课程目录
      </button>
      <div className={styles.order}>
        {!registered && <p className={styles.count}>{registerCount}个学生已报名，抓紧报名加入学习吧~</p>}
        <button type="button" className={styles.enroll} disabled={registered} onClick={onTapEnroll}>
          {registered ? (
            '我已报名'
          ) : (
            <>
              <s>{originalPriceText}</s>
              {`  ${priceText}  立即报名`}
            </>
          )}
        </button>
      </div>
    </footer>
  )
}
