import type { ReactNode } from 'react'
import type { AppLoadDataStatus } from '@/common/base/AppLoadDataStatus.ts'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { FinishCourseTask } from '@/common/events/FinishCourseTask.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { PagedRows } from '@/common/widgets/list/PagedRows.ts'
import { PagedState } from '@/common/widgets/list/PagedState.tsx'
import { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import styles from './CoursePage.module.css'
import { courseTask } from './courseTask.ts'
import { CourseOverviewModel } from './model/CourseOverviewModel.ts'
import { openCourse } from './openCourse.ts'
import { CourseSection } from './widgets/CourseSection.tsx'
import { MyCourseListItemWidget } from './widgets/MyCourseListItemWidget.tsx'
import { OfferedCourseCard } from './widgets/OfferedCourseCard.tsx'

/** The third tab: the courses that the pupil takes, and below them those on offer. */
export class CoursePage extends AppWidget {
  createState() {
    return new _CourseState()
  }
}

const juniorHighSchool = '7'

/** The rows of the list are the courses on offer. */
class _CourseState extends PagedState<CoursePage, CourseOverviewModel> {
  protected override readonly tellsFailedPage = true
  /** The page loads at once, and shows by itself that it does. */
  override refreshController = new VLRefreshController()
  private readonly _mine = new PagedRows<CourseOverviewModel>(() => this._fetchMyCourses())
  private _myStatus: AppLoadDataStatus = 'loading'
  private _pupilId: string | null = null

  override initState(): void {
    super.initState()
    this._pupilId = UserData.loggedUserData?.id ?? null
    vlAddEventBusListen(this, FinishCourseTask, 'courseTask', () => this.outdate())
    void this.vlOnRefreshWhenPullDown(this.refreshController)
  }

  /** What is on offer depends on where the pupil goes to school. */
  protected override get owner() {
    const { id, provinceId, cityId } = UserData.loggedUserData ?? {}
    return [id, provinceId, cityId].join(' ')
  }

  protected override get pageSize() {
    return 20
  }

  protected override tellFailure(error: unknown, text = '全部课程加载失败，请稍后重试'): void {
    super.tellFailure(error, text)
  }

  protected async fetchPage(page: number) {
    const { provinceId = null, cityId = null, gradeId = null } = UserData.loggedUserData ?? {}
    const city = gradeId === juniorHighSchool ? cityId : '-1'
    const data = { provinceId, cityId: city, gradeId, page, pageSize: this.pageSize }
    return this._request('searchAllCourse', data)
  }

  protected override loadAgain(): void {
    super.loadAgain()
    void this._loadMyCourses({ isQuiet: true })
  }

  override async vlOnRefreshWhenPullDown(controller: VLRefreshController) {
    const mine = this._loadMyCourses()
    await super.vlOnRefreshWhenPullDown(controller)
    await mine
  }

  override build(): ReactNode {
    return (
      <PicturePage
        picture="assets/images/bg_exam.png"
        background={0xfff6f6f9}
        appBar={<div className={styles.statusBar} />}
      >
        {this.vlRefresher(this.widgetOfContent(), { enablePullUp: this.list.mayFollow })}
      </PicturePage>
    )
  }

  override widgetOfContent(): ReactNode {
    const retry = () => this.refreshController.requestRefresh()
    return (
      <div className={styles.content}>
        <CourseSection title="我的课程" status={this._myStatus} emptyText="暂无进行中的课程" onTapTry={retry}>
          {this._buildMyCourseItems()}
        </CourseSection>
        <CourseSection
          title="全部课程"
          status={this.loadDataStatus}
          emptyText="暂无可报名课程"
          onTapTry={retry}
        >
          {this._buildAllCourseItems()}
        </CourseSection>
      </div>
    )
  }

  private _buildMyCourseItems() {
    return (
      <div className={styles.mine}>
        {this._mine.rows.map(course =>
          new MyCourseListItemWidget(course, () => void openCourse(this.context, course.id), false, {
            key: course.id,
          }).toElement(),
        )}
      </div>
    )
  }

  private _buildAllCourseItems() {
    const { rows } = this.list
    return (
      <ListView
        itemCount={rows.length}
        gap={ScaleEdgeInset.vlSetWidth(16)}
        itemBuilder={index => {
          const course = rows[index]
          return course && <OfferedCourseCard course={course} onTap={() => this._enroll(course)} />
        }}
      />
    )
  }

  /** A parent may have paid before the pupil comes back. */
  private _enroll({ id }: CourseOverviewModel) {
    this.isOutdated = true
    void openScreen(this.context, async () => {
      const { CourseEnrollmentPage } = await import('./CourseEnrollmentPage.tsx')
      return new CourseEnrollmentPage(id)
    })
  }

  override userDataChangedHandle(): boolean {
    const id = UserData.loggedUserData?.id ?? null
    if (id !== this._pupilId) {
      this._pupilId = id
      this._mine.clear()
      this._myStatus = 'loading'
      // A refresh that runs may have brought the former pupil's by now.
      if (this.refreshController.refreshing.value) void this._loadMyCourses({ isQuiet: true })
    }
    return super.userDataChangedHandle()
  }

  /** Quietly, when the pupil has not asked for it. */
  private async _loadMyCourses({ isQuiet = false } = {}) {
    if (!isQuiet && this.isInFront && !UserData.loggedUserData?.id) this.toast('用户信息缺失，请重新登录')
    try {
      await this._mine.refresh()
      this._showMyCourses(this._mine.rows.length > 0 ? 'success' : 'empty')
    } catch (error) {
      this.isOutdated = true
      if (!isQuiet) this.tellFailure(error, '我的课程加载失败，请稍后重试')
      if (this._myStatus === 'loading') this._showMyCourses('failure')
    }
  }

  private _showMyCourses(status: AppLoadDataStatus) {
    this.setState(() => {
      this._myStatus = status
    })
  }

  private async _fetchMyCourses(): Promise<readonly (CourseOverviewModel | null)[]> {
    const userId = UserData.loggedUserData?.id
    if (!userId) return []
    const courses = await this._request('listInProgressCourses', { userId })
    return userId === UserData.loggedUserData?.id ? courses : this._fetchMyCourses()
  }

  private async _request(name: string, body: JsonMap) {
    const { data } = await this.postTask(courseTask(name, body), { returnSuccessOnly: true })
    const page = asMap(data)
    return CourseOverviewModel.fromList(page ? (page.data ?? page.pageContents) : data)
  }
}
