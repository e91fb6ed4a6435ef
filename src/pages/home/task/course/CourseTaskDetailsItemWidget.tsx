import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { withReceipt } from '@/common/run/receipts.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { exercisePicture } from '../exercises.ts'
import type { FinishedItems } from '../FinishedItems.ts'
import { openExercise } from '../openExercise.ts'
import { StatusTag, whyClosed } from '../StatusTag.tsx'
import { TaskCard } from '../TaskCard.tsx'

/** One exercise of a course task. */
export class CourseTaskDetailsItemWidget extends AppWidget {
  constructor(
    readonly item: CourseTaskDetailsItem,
    /** Those of its list. */
    readonly finishedItems: FinishedItems<CourseTaskDetailsItem>,
    /** Its exercises show no end time. */
    readonly isLiveCourse: boolean,
    options: AppWidgetOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new CourseTaskDetailsItemWidgetState()
  }
}

class CourseTaskDetailsItemWidgetState extends AppWidgetState<CourseTaskDetailsItemWidget> {
  override build() {
    const { item, isLiveCourse } = this.widget
    const { flag, name, dateEnd, status, score, finished } = withReceipt(item)
    const open = () => void this._openPractice()
    return (
      <TaskCard
        picture={exercisePicture(flag)}
        name={name}
        dateEnd={finished || isLiveCourse ? null : dateEnd}
        end={<StatusTag status={status} score={score} onTap={finished ? null : open} />}
        onTap={finished ? open : null}
      />
    )
  }

  private async _openPractice() {
    const item = await this.widget.finishedItems.toOpen(this.widget.item)
    if (!item || !this.isOpen) return
    const reason = whyClosed(item.status, '作业')
    if (reason) {
      this.toast(reason)
      return
    }
    openExercise(this.context, item, exercise => exercise.ofCourseTask?.(item))
  }
}
