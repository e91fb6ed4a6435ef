import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { FinishCourseTask } from '@/common/events/FinishCourseTask.ts'
import { EmptyView } from '@/common/widgets/EmptyView.tsx'
import { CourseTaskDetailsModel } from '@/pages/home/task/course/CourseTaskDetailsModel.ts'
import { ExerciseListState } from '@/pages/home/task/ExerciseListState.tsx'
import { DateUtil } from '@/plugins/base_kit/base/utils/DateUtil.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { CentredSpinner } from '@/toolkit/CentredSpinner.tsx'
import styles from './CourseDayTasksPage.module.css'
import { courseTask } from './courseTask.ts'
import { CheckInGroup, deadlineOf, isOver } from './widgets/CheckInGroup.tsx'

/** What a course has set for one day. */
export class CourseDayTasksPage extends AppWidget {
  constructor(
    readonly courseId: string,
    /** At midnight. */
    readonly date: Date,
  ) {
    super()
  }

  createState() {
    return new _CourseDayTasksPageState()
  }
}

interface DayTasks {
  name: null
  groups: readonly CourseTaskDetailsModel[]
  itemList: readonly CourseTaskDetailsItem[]
}

/** Fewer than count as finished: what a teacher has only looked at is not done yet. */
const completed = new Set(['1', '3', '8'])

const isCompleted = ({ status }: CourseTaskDetailsItem) => completed.has(String(status))

class _CourseDayTasksPageState extends ExerciseListState<CourseDayTasksPage, DayTasks> {
  protected get knownName() {
    return DateUtil.formatDate(this.widget.date, 'yyyy年M月d日')
  }

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, FinishCourseTask, 'finish', event => {
      this.noteFinished(event.taskItem, event)
    })
  }

  protected async fetchTask(): Promise<DayTasks> {
    const { courseId: appCourseId, date } = this.widget
    const userId = UserData.loggedUserData?.id
    if (!userId) throw new Error('用户信息缺失')
    const createDate = DateUtil.formatDate(date, 'yyyy-MM-dd HH:mm:ss')
    const request = courseTask('searchTaskWithScoreByCourse', {
      userId,
      appCourseId,
      page: 1,
      pageSize: 100,
      createDate,
    })
    const { data } = await this.postTask(request, { returnSuccessOnly: true })
    const groups = CourseTaskDetailsModel.listOfPage(data)
    if (!groups) throw new TypeError('任务数据格式错误')
    return { name: null, groups, itemList: groups.flatMap(({ itemList }) => itemList) }
  }

  protected override isEmpty({ groups }: DayTasks) {
    return groups.length === 0
  }

  override widgetOfLoading(): ReactNode {
    return <CentredSpinner />
  }

  override widgetOfEmpty(): ReactNode {
    return <EmptyView text="该日期暂无打卡任务" />
  }

  protected rows({ groups }: DayTasks) {
    return groups.map((group, index) => (
      <div key={group.id ?? index} className={styles.group}>
        {this._buildCheckInGroup(group)}
      </div>
    ))
  }

  private _buildCheckInGroup(task: CourseTaskDetailsModel) {
    const count = task.itemList.filter(isCompleted).length
    return (
      <CheckInGroup
        task={task}
        time={task.createAt}
        footer={`${count}人完成${isOver(task) ? '，打卡已结束' : deadlineOf(task)}`}
        finishedItems={this.finishedItems}
      />
    )
  }
}
