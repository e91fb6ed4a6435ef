import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { HomeTasks } from './HomeTasks.tsx'
import { CourseTaskCard } from './task/course/CourseTaskCard.tsx'
import type { CourseTaskModel } from './task/course/CourseTaskModel.ts'
import { NoClassTasks } from './task/NoClassTasks.tsx'

/** The first course tasks, on the home tab. */
export class HomeCourseTaskWidget extends AppWidget {
  constructor(readonly tasks: readonly CourseTaskModel[] | null) {
    super()
  }

  createState() {
    return new HomeCourseTaskWidgetState()
  }
}

class HomeCourseTaskWidgetState extends AppWidgetState<HomeCourseTaskWidget> {
  override build() {
    const cards = this.widget.tasks?.map(task => <CourseTaskCard key={task.id} task={task} />)
    return <HomeTasks cards={cards ?? null} empty={new NoClassTasks('暂无课程任务').toElement()} />
  }
}
