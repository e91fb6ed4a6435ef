import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { TmdTabIndicator } from '@/common/widgets/TmdTabIndicator.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { BasePageView } from '@/plugins/base_ui/widgets/BasePageView.tsx'
import { PageController } from '@/plugins/base_ui/widgets/PageController.ts'
import { CentredSpinner } from '@/toolkit/CentredSpinner.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { TabBar } from '@/toolkit/TabBar.tsx'
import { TabController } from '@/toolkit/TabController.ts'
import styles from './CourseDetailsPage.module.css'
import { CourseTasksState } from './details/CourseTasksState.tsx'
import type { CourseCatalogModel } from './model/CourseCatalogModel.ts'
import type { CourseDetailModel } from './model/CourseDetailModel.ts'
import { CourseVideoProgressCache } from './model/CourseVideoProgressCache.ts'
import { fetchCourse } from './model/fetchCourse.ts'
import { compareLessons, sortLessons } from './model/sortLessons.ts'
import { openLesson, preloadLessons } from './openLesson.ts'
import { AssistantButton } from './widgets/AssistantButton.tsx'
import { CourseHeader } from './widgets/CourseHeader.tsx'
import { LessonList } from './widgets/LessonList.tsx'

/** A course that the pupil takes: its lessons and its tasks. */
export class CourseDetailsPage extends AppWidget {
  constructor(readonly courseId: string) {
    super()
  }

  createState() {
    return new _CourseDetailsPageState()
  }
}

const selectedLabel = { color: '#e8603f', fontWeight: 700 }

class _CourseDetailsPageState extends CourseTasksState<CourseDetailsPage> {
  private readonly _tabController = new TabController(2)
  private readonly _pageController = new PageController()
  private _courseDetail: CourseDetailModel | null = null
  /** In the order of the catalogue. */
  private _lessons: readonly CourseCatalogModel[] = []
  /** How far the pupil has watched them. */
  private _progress: CourseVideoProgressCache | null = null

  protected get courseId() {
    return this.widget.courseId
  }

  protected get isLiveCourse() {
    return this._courseDetail?.isLiveCourse ?? false
  }

  override initState(): void {
    super.initState()
    void this._loadCourseDetail()
    this._progress = new CourseVideoProgressCache(this.courseId)
    void this._progress.load().then(() => this.setState())
  }

  /** New lessons come while the course is open, too. */
  protected override loadAgain(): void {
    super.loadAgain()
    void this._loadCourseDetail()
  }

  override build(): ReactNode {
    const isLoaded = this.loadDataStatus === 'success'
    const retry = () => {
      void this._loadCourseDetail()
      void this.loadTasks()
    }
    return (
      <Scaffold appBar={!isLoaded && AppBarUtils.buildCommonAppBar(this.context)}>
        {this.widgetOfLoadDataStatus({ onTapTry: retry })}
      </Scaffold>
    )
  }

  override widgetOfLoading(): ReactNode {
    return <CentredSpinner />
  }

  override widgetOfContent(): ReactNode {
    const course = this._courseDetail
    if (!course) return null
    const scale = ScaleEdgeInset.vlSetWidth
    return (
      <div className={styles.page}>
        <CourseHeader
          course={course}
          onBack={() => this.vlPop()}
          onTapCalendar={() => void this.openCheckCalendar()}
        />
        <div className={styles.panel}>
          <TabBar
            controller={this._tabController}
            tabs={['视频课程', <TaskTabTitle key="tasks" unfinishedCount={this.unfinishedCount} />]}
            onTap={index => void this._pageController.animateToPage(index)}
            labelStyle={selectedLabel}
            indicator={
              <TmdTabIndicator borderSide={{ color: 0xfff87858, width: scale(3) }} width={scale(24)} />
            }
          />
          <div className={styles.views}>
            {BasePageView.builder(
              this._pageController,
              (_, index) => (index === 0 ? this._buildVideoLessons() : this.buildCheckInTasks()),
              2,
              null,
              { onPageChanged: index => this._tabController.animateTo(index) },
            )}
          </div>
        </div>
        {course.wechatEnabled === 1 && <AssistantButton course={course} />}
      </div>
    )
  }

  /** What the pupil goes on with stands first. */
  private get _sortedLessons() {
    return sortLessons(this._lessons, this._progress?.progresses ?? new Map())
  }

  private _buildVideoLessons() {
    const { _lessons: lessons, courseId } = this
    const { _progress: progress } = this
    const open = async ({ id: lessonId }: CourseCatalogModel) => {
      await openLesson(this.context, { courseId, lessons, lessonId, isEnrolled: true, progress })
      // They stand in another order by now.
      this.setState()
    }
    return <LessonList lessons={this._sortedLessons} onTap={lesson => void open(lesson)} />
  }

  private async _loadCourseDetail() {
    try {
      const course = await fetchCourse(this, this.courseId)
      // Where their films are to be had is known from the load before.
      for (const lesson of course.catalogs) {
        const known = this._lessons.find(({ vodVideoId }) => vodVideoId === lesson.vodVideoId)
        lesson.vodPlayInfo = known?.vodPlayInfo ?? null
      }
      this.setState(() => {
        this._courseDetail = course
        this._lessons = course.catalogs.filter(({ isEnable }) => isEnable !== 0).sort(compareLessons)
        this.loadDataStatus = 'success'
      })
      preloadLessons(this._sortedLessons[0])
    } catch (error) {
      // The tasks, which load with it, tell of a failure.
      if (this._courseDetail) this.isOutdated = true
      else this.showLoadFailure(error, { hasContent: false })
    }
  }
}

function TaskTabTitle({ unfinishedCount }: { unfinishedCount: number }) {
  return (
    <span className={styles.tab}>
      打卡任务
      {unfinishedCount > 0 && <small className={styles.badge}>{unfinishedCount}</small>}
    </span>
  )
}
