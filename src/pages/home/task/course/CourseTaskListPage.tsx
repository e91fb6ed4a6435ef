import { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { CourseTaskBagRefresh } from '@/common/events/CourseTaskBagRefresh.ts'
import type { UserData } from '@/publicModel/UserData.ts'
import { homeRequests } from '../../homeRequests.ts'
import { TaskListState } from '../TaskListState.tsx'
import { CourseTaskCard } from './CourseTaskCard.tsx'
import { CourseTaskModel } from './CourseTaskModel.ts'

/** The tasks of the pupil's courses. */
export class CourseTaskListPage extends AppWidget {
  createState() {
    return new CourseTaskListPageState()
  }
}

class CourseTaskListPageState extends TaskListState<CourseTaskListPage, CourseTaskModel> {
  protected readonly emptyText = '暂无课程任务'

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, CourseTaskBagRefresh, 'task', ({ id }) => this.reloadFor(id))
  }

  protected async fetchTasks(pupil: UserData) {
    return CourseTaskModel.fromJsonList(await this.fetchData(homeRequests.courseTasks(pupil)))
  }

  protected card(task: CourseTaskModel) {
    return <CourseTaskCard task={task} />
  }
}
