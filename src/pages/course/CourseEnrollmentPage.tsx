import type { ReactNode } from 'react'
import { Subject } from 'rxjs'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { ChoiceDialog } from '@/common/utils/dialog/ChoiceDialog.tsx'
import { OrderShareDialog } from '@/pages/shop/OrderShareDialog.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { CentredSpinner } from '@/toolkit/CentredSpinner.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { CourseIntroduction } from './enrollment/CourseIntroduction.tsx'
import { createCourseOrder } from './enrollment/createCourseOrder.ts'
import { EnrollmentBar } from './enrollment/EnrollmentBar.tsx'
import { OrderConfirmation } from './enrollment/OrderConfirmation.tsx'
import { readClass, type SchoolClass, unknownClass } from './enrollment/SchoolClass.ts'
import type { CourseCatalogModel } from './model/CourseCatalogModel.ts'
import type { CourseDetailModel } from './model/CourseDetailModel.ts'
import { fetchCourse } from './model/fetchCourse.ts'
import { openLesson } from './openLesson.ts'
import { AssistantButton } from './widgets/AssistantButton.tsx'
import { LessonChoice } from './widgets/LessonChoice.tsx'

/** A course on offer, and the way to enrol in it. */
export class CourseEnrollmentPage extends AppWidget {
  constructor(
    readonly courseId: string,
    /** The host has opened it at the start: there is nothing below to go back to. */
    readonly fromHostRoute = false,
    readonly onNavigateToHome: (() => void) | null = null,
  ) {
    super()
  }

  createState() {
    return new _CourseEnrollmentPageState()
  }
}

class _CourseEnrollmentPageState extends AppWidgetStateNetRequest<CourseEnrollmentPage> {
  private _courseDetail: CourseDetailModel | null = null
  private _pupilId: string | null = null
  /** From the tap on the button until the pupil has an order or none. */
  private _isEnrolling = false
  /** The preview of a lesson then becomes the whole one, and an order that is under way ends. */
  private readonly _enrolled = new Subject<void>()

  override initState(): void {
    super.initState()
    void this._loadCourseDetail()
  }

  /** A pupil sends the order to a parent from another app, and comes back when it is paid. */
  protected override loadAgain(): void {
    if (this._courseDetail) void this._isPaid()
  }

  override didAppear(isPush: boolean): void {
    super.didAppear(isPush)
    if (isPush) this._askToLogIn()
  }

  /** The host's first screen stays when pupils change places. */
  override userDataChangedHandle(user: UserData | null): boolean {
    if ((user?.id ?? null) === this._pupilId) return false
    // An order that is under way must not go on in the name of who comes next.
    this.cancelRequestingTasks()
    void this._loadCourseDetail()
    return false
  }

  override build(): ReactNode {
    const isLoaded = this.loadDataStatus === 'success'
    const page = (
      <Scaffold
        appBar={!isLoaded && AppBarUtils.buildCommonAppBar(this.context, { onPressed: this._handleBack })}
      >
        {this.widgetOfLoadDataStatus({ onTapTry: this._retry })}
      </Scaffold>
    )
    if (!this.widget.fromHostRoute) return page
    const leave = () => {
      this._navigateToHome()
      return false
    }
    return <VLWillPopScope onWillPop={leave}>{page}</VLWillPopScope>
  }

  override widgetOfLoading(): ReactNode {
    return <CentredSpinner />
  }

  override widgetOfContent(): ReactNode {
    const course = this._courseDetail
    if (!course) return null
    return (
      <CourseIntroduction
        course={course}
        onBack={this._handleBack}
        assistant={course.shouldShowAssistant && <AssistantButton course={course} isPale />}
        bottomBar={
          <EnrollmentBar
            course={course}
            onTapCatalogue={this._showCourseCatalog}
            onTapEnroll={this._onTapEnroll}
          />
        }
      />
    )
  }

  /** A course shows to pupils alone. */
  private _askToLogIn() {
    if (!UserData.loggedUserData) this.showMessageOfNotLoggedIn(this.context)
  }

  private readonly _retry = () => {
    this._askToLogIn()
    void this._loadCourseDetail()
  }

  private async _loadCourseDetail() {
    const pupilId = UserData.loggedUserData?.id ?? null
    this._pupilId = pupilId
    this.setState(() => {
      this.loadDataStatus = 'loading'
    })
    try {
      const course = await fetchCourse(this, this.widget.courseId)
      if (pupilId !== this._pupilId) return
      this.setState(() => {
        this._courseDetail = course
        this.loadDataStatus = 'success'
      })
    } catch (error) {
      if (pupilId === this._pupilId) this.showLoadFailure(error, { hasContent: false })
    }
  }

  private readonly _showCourseCatalog = () => {
    const { id: courseId = '', catalogs: lessons = [] } = this._courseDetail ?? {}
    if (lessons.length === 0) {
      this.toast('暂无课程目录')
      return
    }
    const { _onTapEnroll: onEnroll, _enrolled: enrolled } = this
    const open = ({ id: lessonId }: CourseCatalogModel) =>
      void openLesson(this.context, {
        courseId,
        lessons,
        lessonId,
        isEnrolled: this._courseDetail?.registered ?? false,
        onEnroll,
        enrolled,
      })
    ChoiceDialog.showWidget(this.context, <LessonChoice lessons={lessons} onChoose={open} />, {
      showTopClose: false,
      title: `课程目录（${lessons.length}）`,
    })
  }

  /** One order at a time, however often and from wherever the pupil taps. */
  private readonly _onTapEnroll = async () => {
    const pupil = UserData.loggedUserData
    const course = this._courseDetail
    if (!pupil?.id) {
      this.toast('用户信息缺失，请重新登录')
      return
    }
    if (!course || this._isEnrolling || this.isNotLoggedInAndShowMessage(this.context)) return
    this._isEnrolling = true
    const orderId = await this._order(course, pupil)
    this._isEnrolling = false
    if (!orderId || !this.isOpen) return
    OrderShareDialog.showOrderShareDialog(this.context, orderId, { router: 'course-order' })
  }

  /** Whether a parent has paid meanwhile. Then there is nothing more to buy. */
  private async _isPaid(): Promise<boolean> {
    const { _pupilId: pupilId } = this
    if (this._courseDetail?.registered) return true
    const course = await fetchCourse(this, this.widget.courseId).catch(() => null)
    if (!course?.registered || pupilId !== this._pupilId) return false
    if (this._courseDetail?.registered) return true
    this.toast('我已报名')
    this.setState(() => {
      this._courseDetail = course
    })
    this._enrolled.next()
    return true
  }

  private async _order(course: CourseDetailModel, pupil: UserData): Promise<string | null> {
    // Whoever has nothing more to buy need not fill in the order.
    void this._isPaid()
    const schoolClass = await this._findClass(pupil)
    // Another pupil is in another class.
    if (!this.isOpen || pupil.id !== this._pupilId || this._courseDetail?.registered) return null
    return showModal<string>(this.context, close => (
      <OrderConfirmation
        course={course}
        schoolClass={schoolClass}
        enrolled={this._enrolled}
        createOrder={chosen => this._createCourseOrder(chosen, course.sellPrice)}
        close={close}
      />
    ))
  }

  /** Without an answer the pupil says it themselves. */
  private async _findClass({ className, clazzId }: UserData): Promise<SchoolClass> {
    if (!VLString.isNotEmpty(className?.trim()) || !VLString.isNotEmpty(clazzId?.trim())) return unknownClass
    const task = new VLDioRequestTask({ path: '/apiv2/common/clazz/getClazzById', data: { id: clazzId } })
    try {
      const { data } = await this.postTask(task, { returnSuccessOnly: true })
      return readClass(data, className.trim()) ?? unknownClass
    } catch (error) {
      this.tellFailure(error, '获取班级信息失败，请手动选择年级和班级')
      return unknownClass
    }
  }

  /** Null when there is no order; the pupil has then been told so. */
  private async _createCourseOrder(
    { gradeId, className }: SchoolClass,
    price: number | null,
  ): Promise<string | null> {
    // The pupil may have been logged out meanwhile.
    if (this.isNotLoggedInAndShowMessage(this.context)) return null
    const courseId = this.widget.courseId.trim()
    const userId = UserData.loggedUserData?.id
    if (!courseId || !userId) {
      this.toast('课程信息缺失，请稍后重试')
      return null
    }
    // A parent may have paid while the sheet was open. Whoever is logged out meanwhile knows it.
    if ((await this._isPaid()) || UserData.loggedUserData?.id !== userId) return null
    try {
      const order = { userId, courseId, price, gradeId: Number(gradeId), className: className.trim() }
      const orderId = await createCourseOrder(this, order)
      if (!orderId) this.toast('生成订单失败，请重新报名')
      return orderId || null
    } catch (error) {
      this.tellFailure(error, '生成订单失败，请稍后重试')
      return null
    }
  }

  private readonly _handleBack = () => {
    if (this.widget.fromHostRoute) this._navigateToHome()
    else if (this.isOpen) this.context.navigator.pop(true)
  }

  private _navigateToHome() {
    this.widget.onNavigateToHome?.()
  }
}
