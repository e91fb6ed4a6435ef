import { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { CourseTaskBagRefresh } from '@/common/events/CourseTaskBagRefresh.ts'
import { FinishCourseTask } from '@/common/events/FinishCourseTask.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ExerciseListState } from '../ExerciseListState.tsx'
import { CourseTaskDetailsItemWidget } from './CourseTaskDetailsItemWidget.tsx'
import { CourseTaskDetailsModel } from './CourseTaskDetailsModel.ts'
import type { CourseTaskModel } from './CourseTaskModel.ts'

/** A course task with its exercises. */
export class CourseTaskDetailsPage extends AppWidget {
  constructor(readonly task: CourseTaskModel) {
    super()
  }

  createState() {
    return new CourseTaskDetailsPageState()
  }
}

const pageSize = 100

class CourseTaskDetailsPageState extends ExerciseListState<CourseTaskDetailsPage, CourseTaskDetailsModel> {
  protected get knownName() {
    return this.widget.task.name
  }

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, FinishCourseTask, 'finish', event => {
      const { id } = this.widget.task
      this.noteFinished(event.taskItem, event, id)
      EnentBusUtils.eventBus.fire(new CourseTaskBagRefresh(id ?? ''))
    })
  }

  /** The server answers all tasks of a course, page by page. */
  protected async fetchTask(showLoading: boolean): Promise<CourseTaskDetailsModel> {
    const { id, appCourseId } = this.widget.task
    const userId = UserData.loggedUserData?.id ?? ''
    for (let page = 1; ; page++) {
      const request = new VLDioRequestTask({
        path: '/apiv2/student/appCourse/searchTaskWithScoreByCourse',
        data: { userId, appCourseId: appCourseId ?? '', page, pageSize },
        showLoading,
      })
      const { data } = await this.postTask(request, { returnSuccessOnly: true })
      const tasks = CourseTaskDetailsModel.listOfPage(data)
      if (!tasks) throw new TypeError('课程任务数据格式错误')
      const task = tasks.find(each => each.id === id)
      if (task) return task
      if (tasks.length < pageSize) return new CourseTaskDetailsModel()
    }
  }

  protected rows({ itemList }: CourseTaskDetailsModel) {
    return itemList.map(item => {
      const { finishedItems } = this
      return new CourseTaskDetailsItemWidget(item, finishedItems, false, { key: item.id ?? '' }).toElement()
    })
  }
}
