import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { FinishCourseTask } from '@/common/events/FinishCourseTask.ts'
import { PagedListState } from '@/common/widgets/list/PagedListState.tsx'
import { courseTask } from './courseTask.ts'
import styles from './MyCourseListPage.module.css'
import { CourseOverviewModel } from './model/CourseOverviewModel.ts'
import { openCourse } from './openCourse.ts'
import { MyCourseListItemWidget } from './widgets/MyCourseListItemWidget.tsx'
import { Note } from './widgets/Note.tsx'

/** 1: courses that run. 2: courses that have ended. */
type DateStatus = 1 | 2

/** The pupil's courses that run, or that have ended. */
export class MyCourseListPage extends AppWidget {
  constructor(readonly dateStatus: DateStatus) {
    super()
  }

  createState() {
    return new MyCourseListPageState()
  }
}

class MyCourseListPageState extends PagedListState<MyCourseListPage, CourseOverviewModel> {
  protected override readonly tellsFailedPage = true
  protected readonly emptyText = '暂无课程'

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, FinishCourseTask, 'finish', () => this.loadAgain())
  }

  protected override get pageSize() {
    return 20
  }

  protected override tellFailure(error: unknown): void {
    super.tellFailure(error, '课程列表加载失败，请稍后重试')
  }

  protected async fetchPage(page: number) {
    const { owner: userId, pageSize } = this
    const { dateStatus } = this.widget
    if (!userId) {
      this.toast('用户信息缺失，请重新登录')
      return []
    }
    const request = courseTask('searchMyCourses', { userId, dateStatus, page, pageSize })
    return this.rowsOf(request, json => CourseOverviewModel.fromJson(json))
  }

  override build(): ReactNode {
    return <div className={styles.page}>{super.build()}</div>
  }

  override widgetOfLoading(): ReactNode {
    return <Note text="数据加载中..." />
  }

  protected card(course: CourseOverviewModel) {
    const open = () => void openCourse(this.context, course.id)
    return new MyCourseListItemWidget(course, open, this.widget.dateStatus === 2).toElement()
  }
}
