import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { exercisePicture } from '../exercisePicture.ts'
import { openExercise } from '../openExercise.ts'
import { StatusTag, whyClosed } from '../StatusTag.tsx'
import { TaskCard } from '../TaskCard.tsx'

/** One exercise of a course task. `onOpen` hears of it just before it opens. */
export class CourseTaskDetailsItemWidget extends AppWidget {
  constructor(
    readonly item: CourseTaskDetailsItem,
    readonly onOpen: (item: CourseTaskDetailsItem) => void,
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
    const { flag, name, dateEnd, status, score, finished } = item
    const open = () => this._openPractice()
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

  private _openPractice() {
    const { item, onOpen } = this.widget
    const reason = whyClosed(item.status, '作业')
    if (reason) {
      this.toast(reason)
      return
    }
    onOpen(item)
    openExercise(this.context, item, exercise => exercise.ofCourseTask?.(item))
  }
}
