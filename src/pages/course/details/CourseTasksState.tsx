import type { ReactNode } from 'react'
import type { AppLoadDataStatus } from '@/common/base/AppLoadDataStatus.ts'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { FinishCourseTask } from '@/common/events/FinishCourseTask.ts'
import { PagedRows } from '@/common/widgets/list/PagedRows.ts'
import { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { VLRefresher } from '@/common/widgets/list/VLRefresher.tsx'
import { CourseTaskDetailsModel } from '@/pages/home/task/course/CourseTaskDetailsModel.ts'
import { FinishedItems } from '@/pages/home/task/FinishedItems.ts'
import { asMap } from '@/platform/json.ts'
import { parseDate } from '@/plugins/base_kit/base/utils/DateUtil.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { CentredSpinner } from '@/toolkit/CentredSpinner.tsx'
import { ListView } from '@/toolkit/ListView.tsx'
import { CheckCalendarPage } from '../CheckCalendarPage.tsx'
import { courseTask } from '../courseTask.ts'
import { CheckInGroup, deadlineOf, isOver } from '../widgets/CheckInGroup.tsx'
import { Note } from '../widgets/Note.tsx'
import styles from './CourseTasksState.module.css'

const pageSize = 20
const unavailable = '打卡任务加载失败，请稍后重试'

/** The part of a course's page that lists its tasks. It loads again when the pupil has finished one. */
export abstract class CourseTasksState<W extends AppWidget> extends VLRefresher(AppWidgetStateNetRequest)<W> {
  /** The tasks load at once, wherever the pupil looks first. */
  override refreshController = new VLRefreshController()
  protected unfinishedCount = 0
  private readonly _tasks = new PagedRows<CourseTaskDetailsModel>(page => this._fetchTasks(page), pageSize)
  private _taskStatus: AppLoadDataStatus = 'loading'
  private readonly _finishedItems = new FinishedItems<CourseTaskDetailsItem>(() => this.loadTasks())

  protected abstract readonly courseId: string
  protected abstract readonly isLiveCourse: boolean

  override initState(): void {
    super.initState()
    void this.loadTasks()
    vlAddEventBusListen(this, FinishCourseTask, 'finish', event => {
      this.setState(() => this._finishedItems.add(event.taskItem, event))
      void this.loadTasks()
    })
  }

  protected override loadAgain(): void {
    void this.loadTasks()
  }

  protected async loadTasks(): Promise<void> {
    await Promise.all([this._loadCourseTasks(), this._loadTaskStat()])
  }

  /** A pupil who leaves right after an exercise has finished it all the same. */
  override cancelRequestingTasks(): void {
    if (!this._finishedItems.areWaiting) super.cancelRequestingTasks()
  }

  async vlOnRefreshWhenPullDown(controller: VLRefreshController) {
    await this.loadTasks()
    controller.refreshCompleted({ resetFooterState: true })
    if (!this._tasks.mayFollow) controller.loadNoData()
  }

  override async vlOnLoadWhenPullUp(controller: VLRefreshController) {
    try {
      const mayFollow = await this._tasks.loadMore()
      this.setState()
      if (mayFollow) controller.loadComplete()
      else controller.loadNoData()
    } catch (error) {
      this.printLog(String(error))
      controller.loadFailed()
    }
  }

  protected buildCheckInTasks(): ReactNode {
    const views: Record<AppLoadDataStatus, () => ReactNode> = {
      loading: () => <CentredSpinner />,
      failure: () => this._buildTaskError(),
      empty: () => <Note text="暂无打卡任务" />,
      success: () => this._buildTasks(),
    }
    return views[this._taskStatus]()
  }

  /** Reaches from the first to the last of all tasks, also of those that the list has not asked for yet. */
  protected async openCheckCalendar(): Promise<void> {
    await GlobalLoading.during(this._loadAllTasks())
    if (!this.isOpen) return
    const days = this._tasks.rows.map(
      ({ dateStart, createAt }) => parseDate(dateStart ?? createAt ?? '')?.getTime() ?? Date.now(),
    )
    // A calendar without any task still says so.
    if (days.length === 0) days.push(Date.now())
    const [first, last] = [Math.min(...days), Math.max(...days)]
    void new CheckCalendarPage(this.courseId, new Date(first), new Date(last)).beingPush(this.context)
  }

  /** What can't be had is left out, and the pupil hears of it. */
  private async _loadAllTasks() {
    if (this._taskStatus !== 'success') await this._loadCourseTasks({ tellsFailure: true })
    try {
      for (let known = -1; this._tasks.mayFollow && known < this._tasks.rows.length; ) {
        known = this._tasks.rows.length
        await this._tasks.loadMore()
      }
    } catch (error) {
      this.tellFailure(error, unavailable)
    }
    this.setState()
  }

  private _buildTaskError() {
    const text = UserData.loggedUserData?.id ? unavailable : '用户信息缺失，请重新登录'
    return <Note text={text} onTapTry={() => void this.loadTasks()} />
  }

  private _buildTasks() {
    const { rows, mayFollow } = this._tasks
    return this.vlRefresher(
      <div className={styles.tasks}>
        <ListView
          itemCount={rows.length}
          itemBuilder={index => {
            const task = rows[index]
            return task && <div className={styles.task}>{this._buildCheckInGroup(task)}</div>
          }}
        />
      </div>,
      { enablePullUp: mayFollow },
    )
  }

  private _buildCheckInGroup(task: CourseTaskDetailsModel) {
    const { isLiveCourse } = this
    const end = isOver(task) ? ',打卡已结束' : isLiveCourse ? '' : deadlineOf(task)
    return (
      <CheckInGroup
        task={task}
        time={isLiveCourse ? null : task.dateStart}
        footer={`${task.finishedStudentCount ?? 0}人完成${end}`}
        isLiveCourse={isLiveCourse}
        finishedItems={this._finishedItems}
      />
    )
  }

  /** All that are there. A failure leaves them as they are. */
  private async _loadCourseTasks({ tellsFailure = false } = {}) {
    this.isOutdated = false
    if (this._taskStatus === 'failure') this._showTasks('loading')
    try {
      await this._tasks.refresh({ keepsPages: true })
      const { rows } = this._tasks
      this._showTasks(rows.length > 0 ? 'success' : 'empty')
      this._finishedItems.follow(rows.flatMap(({ itemList }) => itemList))
    } catch (error) {
      this.isOutdated = true
      const hasTasks = this._taskStatus !== 'loading'
      if (!hasTasks) this._showTasks('failure')
      if (hasTasks || tellsFailure) this.tellFailure(error, unavailable)
    }
  }

  private _showTasks(status: AppLoadDataStatus) {
    this.setState(() => {
      this._taskStatus = status
    })
  }

  private async _fetchTasks(page: number) {
    const data = await this._request('searchTaskWithScoreByCourse', { page, pageSize })
    const tasks = CourseTaskDetailsModel.listOfPage(data)
    if (!tasks) throw new TypeError('课程任务数据格式错误')
    return tasks
  }

  /** The number stays as it is when there is no answer. */
  private async _loadTaskStat() {
    try {
      const data = asMap(await this._request('getTaskStat', {}))
      const count = (asMap(data?.data) ?? data)?.unfinishedItemCount
      this.setState(() => {
        this.unfinishedCount = typeof count === 'number' && Number.isInteger(count) ? count : 0
      })
    } catch (error) {
      this.printLog(String(error))
    }
  }

  private async _request(name: string, page: { page?: number; pageSize?: number }): Promise<unknown> {
    const userId = UserData.loggedUserData?.id
    if (!userId) throw new Error('用户信息缺失')
    const request = courseTask(name, { userId, appCourseId: this.courseId, ...page })
    return (await this.postTask(request, { returnSuccessOnly: true })).data
  }
}
