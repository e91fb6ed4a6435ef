import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { ChoiceDialog } from '@/common/utils/dialog/ChoiceDialog.tsx'
import { inTime } from '@/common/utils/inTime.ts'
import { FileStore } from '@/platform/FileStore.ts'
import { BuildConfig } from '@/plugins/base_kit/base/utils/BuildConfig.ts'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { PageRoute } from '@/toolkit/Route.ts'
import { Spinner } from '@/toolkit/Spinner.tsx'
import styles from './CourseVideoDetailPage.module.css'
import { courseTask } from './courseTask.ts'
import { Handout } from './handout/Handout.ts'
import { type HandoutAction, HandoutActions } from './handout/HandoutActions.tsx'
import { HandoutView } from './handout/HandoutView.tsx'
import { handoutFileName } from './handout/handoutFileName.ts'
import type { CourseCatalogModel } from './model/CourseCatalogModel.ts'
import { progressLabel } from './model/progressLabel.ts'
import { CourseFullscreenPlayer } from './playback/CourseFullscreenPlayer.tsx'
import type { CoursePlaybackSession } from './playback/CoursePlaybackSession.ts'
import { CourseViewing } from './playback/CourseViewing.ts'
import { LessonVideo } from './playback/LessonVideo.tsx'
import type { LessonVisit } from './playback/LessonVisit.ts'
import { LessonChoice } from './widgets/LessonChoice.tsx'
import { LessonSummary } from './widgets/LessonSummary.tsx'

/** The films of a course: the lesson that plays, with its handout. */
export class CourseVideoDetailPage extends AppWidget {
  viewing: CourseViewing

  constructor(readonly visit: LessonVisit) {
    super()
    this.viewing = new CourseViewing(visit)
  }

  /** Who tries a lesson is still at the offer of its course, which takes the order. */
  override get vlPushedRoute(): PageRoute {
    const isPart = this.visit.onEnroll !== undefined
    return new PageRoute(() => this.toElement(), { settings: this.vlBaseSettings, isPart })
  }

  createState() {
    // A page that has failed and is drawn anew has given up what it has shown.
    if (this.viewing.hasLeft) this.viewing = new CourseViewing(this.visit)
    return new _CourseVideoDetailPageState(this.viewing)
  }
}

/** Milliseconds that the handout waits for the film, and for its first picture then. */
const patience = 2000
const drawingTime = 200

class _CourseVideoDetailPageState extends AppWidgetStateNetRequest<CourseVideoDetailPage> {
  private readonly _handout = new Handout()
  private _pdfActionBusy = false

  constructor(private readonly _viewing: CourseViewing) {
    super()
    _viewing.report = report =>
      this.postTask(courseTask('reportCoursePlay', { ...report, statType: 2 }), { returnSuccessOnly: true })
  }

  override initState(): void {
    super.initState()
    const enrolment = this.widget.visit.enrolled?.subscribe(() =>
      this.setState(() => {
        this._viewing.isEnrolled = true
      }),
    )
    if (enrolment) this.vlAddStreamSubscription('enrolment', enrolment)
    void this._begin()
  }

  override didDisappear(isPop: boolean): void {
    if (isPop) void this._viewing.leave()
    super.didDisappear(isPop)
  }

  override dispose(): void {
    this._viewing.removeListener(this._followLesson)
    this._viewing.dispose()
    this._handout.dispose()
    super.dispose()
  }

  override build(): ReactNode {
    return <VLWillPopScope onWillPop={() => this._viewing.leave()}>{this.widgetOfContent()}</VLWillPopScope>
  }

  override widgetOfContent(): ReactNode {
    const { onEnroll } = this.widget.visit
    const { isEnrolled } = this._viewing
    return (
      <div className={styles.page}>
        <LessonVideo
          viewing={this._viewing}
          isEnrolled={isEnrolled}
          onBack={() => this.vlPop()}
          onFullscreen={this._openFullscreen}
          onRetryRelease={() => void this._retryReleaseAndReturn()}
        />
        {!isEnrolled && (
          <div className={styles.preview}>
            <InlinePicture src="assets/images/course/icon_info.png" className={styles.icon} />
            <span>试看中·报名课程即可观看完整视频</span>
            <button type="button" onClick={onEnroll}>
              去报名
            </button>
          </div>
        )}
        <LessonSummary
          viewing={this._viewing}
          onOpenCatalogue={isEnrolled ? null : this._showCourseCatalog}
        />
        <div className={styles.handout}>
          <HandoutView handout={this._handout} isPreview={!isEnrolled} onEnroll={onEnroll} />
        </div>
        {isEnrolled && this._buildBottomBar()}
      </div>
    )
  }

  private _buildBottomBar() {
    const { _pdfActionBusy: isBusy } = this
    return (
      <footer className={styles.bar}>
        <button type="button" className={styles.catalogue} onClick={this._showCourseCatalog}>
          <InlinePicture src="assets/images/course/icon_list.png" className={styles.listIcon} />
          课程目录
        </button>
        <button
          type="button"
          className={styles.export}
          disabled={isBusy}
          onClick={() => void this._handlePdfAction()}
        >
          {isBusy ? (
            <Spinner />
          ) : (
            <InlinePicture src="assets/images/course/icon_export.png" className={styles.icon} />
          )}
          {isBusy ? '正在处理...' : '导出PDF'}
        </button>
      </footer>
    )
  }

  /** The first picture comes before the handout, whose reader keeps a cheap phone busy. */
  private async _begin() {
    await inTime(this._viewing.start(), patience)
    await new Promise(resolve => setTimeout(resolve, drawingTime))
    if (!this.mounted) return
    this._viewing.addListener(this._followLesson)
    this._followLesson()
  }

  private readonly _followLesson = () => {
    if (this._viewing.session) this._handout.show(this._viewing.lesson)
  }

  private readonly _openFullscreen = (session: CoursePlaybackSession) => {
    if (this.context.route?.isCurrent) void new CourseFullscreenPlayer(session).beingPush(this.context)
  }

  private async _retryReleaseAndReturn() {
    if (await this._viewing.leave()) this.vlPop()
  }

  private readonly _showCourseCatalog = () => {
    const { lessons } = this.widget.visit
    const { session, progress } = this._viewing
    if (!session) return
    const { progresses } = progress
    ChoiceDialog.showWidget(
      this.context,
      <LessonChoice
        lessons={lessons}
        currentId={session.state.currentLessonId}
        labelOf={lesson => progressLabel(lesson, progresses.get(lesson.id.trim()))}
        onChoose={lesson => void this._play(lesson)}
      />,
      { showTopClose: false, title: `课程目录（${lessons.length}）` },
    )
  }

  private async _play(lesson: CourseCatalogModel) {
    const failure = await this._viewing.select(lesson)
    if (failure) this.toast(failure)
  }

  /** Hands over the handout of the lesson that plays, which may still load or belong to the one before. */
  private async _handlePdfAction() {
    const { _handout: handout } = this
    const { lesson, url } = handout
    if (!lesson || !url || lesson !== this._viewing.session?.currentLesson) {
      this.toast('暂无可导出的 PDF')
      return
    }
    if (handout.state.kind === 'loading') {
      this.toast('PDF 正在加载，请稍后再试')
      return
    }
    if (handout.state.kind === 'failed') await this._whileBusy(() => handout.load())
    if (lesson !== handout.lesson || !this.isOpen) return
    if (handout.state.kind !== 'ready') {
      this.toast('PDF 下载失败，请稍后重试')
      return
    }
    const { path } = handout.state
    const size = await this._whileBusy(
      async () => (await FileStore.read(path).catch(() => null))?.size ?? null,
    )
    if (!this.isOpen) return
    const onTooLarge = () => this.toast('文件过大，无法分享微信')
    const action = await showModal<HandoutAction>(
      this.context,
      close => <HandoutActions size={size} onTooLarge={onTooLarge} close={close} />,
      { barrierColor: 0x4d333333 },
    )
    if (action) await this._whileBusy(() => this._handOver(action, path, lesson))
  }

  private async _handOver(action: HandoutAction, path: string, { name, pdfUrl }: CourseCatalogModel) {
    const { session } = this._viewing
    if (session?.state.playbackState === 'playing') void session.pause()
    const host = VLMethodChannel.shared
    const { data, error } =
      action === 'share'
        ? await host.wxShare(pdfUrl.trim(), { type: 'File', title: name, filePath: path })
        : await host.saveFileToLocal(path, handoutFileName(name, pdfUrl.trim()))
    if (error) this.showMessageDialogSingle(error.detailMessage)
    else if (action === 'save' && data !== false && BuildConfig.isIOS) this.toast('已保存到手机文件管理')
  }

  private async _whileBusy<T>(action: () => Promise<T>): Promise<T> {
    const setBusy = (isBusy: boolean) =>
      this.setState(() => {
        this._pdfActionBusy = isBusy
      })
    setBusy(true)
    try {
      return await action()
    } finally {
      setBusy(false)
    }
  }
}
