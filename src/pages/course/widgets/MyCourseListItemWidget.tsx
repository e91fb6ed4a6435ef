import type { CSSProperties, ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import type { CourseOverviewModel } from '../model/CourseOverviewModel.ts'
import styles from './MyCourseListItemWidget.module.css'

/** A course in which the pupil is enrolled, with how far they are. */
export class MyCourseListItemWidget extends AppWidget {
  constructor(
    readonly course: CourseOverviewModel,
    readonly onTap: () => void,
    readonly isEnded: boolean,
    options: AppWidgetOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new _MyCourseListItemWidgetState()
  }
}

class _MyCourseListItemWidgetState extends AppWidgetState<MyCourseListItemWidget> {
  override build(): ReactNode {
    const { course, onTap } = this.widget
    return (
      <button type="button" className={styles.card} onClick={onTap}>
        {this._buildCourseImage()}
        <span className={styles.text}>
          <strong className={styles.name}>{course.name}</strong>
          <span className={styles.line}>
            <span className={styles.end}>{course.displayEndDate}</span>
            <span>
              <b>{course.registerCount}</b>人
            </span>
          </span>
          {this._buildProgressBar()}
        </span>
        <InlinePicture src="assets/images/public/icon_next_gray.png" className={styles.arrow} />
      </button>
    )
  }

  private _buildCourseImage() {
    const { coverUrl, isTrainingCamp } = this.widget.course
    return (
      <span className={styles.cover}>
        {ImageUtils.fill(coverUrl)}
        {isTrainingCamp && <small className={styles.camp}>训练营</small>}
      </span>
    )
  }

  private _buildProgressBar() {
    const { course, isEnded } = this.widget
    const { completionProgress, finishedItemCount, itemCount } = course
    const look = isEnded ? (completionProgress >= 1 ? styles.complete : styles.over) : styles.running
    const share: CSSProperties = { width: `${completionProgress * 100}%` }
    return (
      <span className={`${styles.progress} ${look}`}>
        <span className={styles.track}>
          <span className={styles.fill} style={share} />
        </span>
        {finishedItemCount}/{itemCount}
      </span>
    )
  }
}
