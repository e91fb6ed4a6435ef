import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { FinishCourseTask } from '@/common/events/FinishCourseTask.ts'
import { asMap, isMap } from '@/platform/json.ts'
import { DateUtil } from '@/plugins/base_kit/base/utils/DateUtil.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { CentredSpinner } from '@/toolkit/CentredSpinner.tsx'
import { CourseDayTasksPage } from '../CourseDayTasksPage.tsx'
import { courseTask } from '../courseTask.ts'
import { TaskCalendarDayModel } from '../model/TaskCalendarDayModel.ts'
import { Note } from '../widgets/Note.tsx'
import styles from './MonthPage.module.css'
import { dayKey, daysOf } from './months.ts'

/** A month of the calendar, on which the days with tasks are marked. */
export class MonthPage extends AppWidget {
  constructor(
    readonly courseId: string,
    /** Its first day. */
    readonly month: Date,
  ) {
    super()
  }

  createState() {
    return new MonthPageState()
  }
}

const looks: Record<string, string | undefined> = {
  COMPLETED: styles.completed,
  IN_PROGRESS: styles.inProgress,
}

class MonthPageState extends AppWidgetStateNetRequest<MonthPage> {
  private _dayMap: ReadonlyMap<number, TaskCalendarDayModel> = new Map()
  private _errorMessage = ''
  private _loadCount = 0

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, FinishCourseTask, 'finish', () => void this._loadMonthData())
    void this._loadMonthData()
  }

  protected override loadAgain(): void {
    void this._loadMonthData()
  }

  override build(): ReactNode {
    return this.widgetOfLoadDataStatus()
  }

  override widgetOfLoading(): ReactNode {
    return <CentredSpinner />
  }

  override widgetOfLoadError(): ReactNode {
    return <Note text={this._errorMessage} onTapTry={this._retry} />
  }

  override widgetOfContent(): ReactNode {
    const { month } = this.widget
    return (
      <>
        <h2 className={styles.title}>{month.getMonth() + 1}月</h2>
        <div className={styles.grid}>
          {daysOf(month).map((date, index) => (date ? this._buildDayCell(date) : <span key={index} />))}
        </div>
      </>
    )
  }

  private _buildDayCell(date: Date) {
    const key = dayKey(date)
    const number = DateUtil.formatDate(date, 'dd')
    const day = this._dayMap.get(key)
    if (!day) {
      return (
        <span key={key} className={styles.free}>
          {number}
        </span>
      )
    }
    const radius = ScaleEdgeInset.vlSetWidth(4)
    return (
      <button
        key={key}
        type="button"
        className={`${styles.day} ${looks[day.status] ?? ''}`}
        onClick={() => void new CourseDayTasksPage(this.widget.courseId, date).beingPush(this.context)}
      >
        <small className={styles.badge}>
          <svg className={styles.dashes} aria-hidden="true">
            <rect width="100%" height="100%" rx={radius} />
          </svg>
          {day.completedTaskItemCount}/{day.taskItemCount}
        </small>
        {number}
      </button>
    )
  }

  private readonly _retry = () => {
    this.setState(() => {
      this.loadDataStatus = 'loading'
    })
    void this._loadMonthData()
  }

  /** Of two loads, the later one counts. Days that are there stay when they cannot be had anew. */
  private async _loadMonthData() {
    const count = ++this._loadCount
    try {
      const days = await this._fetchDays()
      if (count !== this._loadCount) return
      this.setState(() => {
        this._dayMap = new Map(days.map(day => [dayKey(day.date ?? new Date(0)), day]))
        this.loadDataStatus = 'success'
      })
    } catch (error) {
      if (count !== this._loadCount) return
      this.isOutdated = true
      this._errorMessage = UserData.loggedUserData?.id ? '加载失败，请重试' : '用户信息缺失'
      if (this.loadDataStatus !== 'success') this.showLoadFailure(error, { hasContent: false })
    }
  }

  private async _fetchDays() {
    const { courseId: appCourseId, month } = this.widget
    const userId = UserData.loggedUserData?.id
    if (!userId) throw new Error('用户信息缺失')
    const body = { userId, appCourseId, month: DateUtil.formatDate(month, 'yyyy-MM') }
    const reply = await this.postTask(courseTask('getTaskCalendar', body), { returnSuccessOnly: true })
    const data = asMap(reply.data)
    const days = (asMap(data?.data) ?? data)?.days
    if (!Array.isArray(days)) throw new TypeError('日历数据格式错误')
    return days.filter(isMap).map(day => TaskCalendarDayModel.fromJson(day))
  }
}
