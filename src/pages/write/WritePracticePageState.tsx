import type { ReactNode } from 'react'
import { FinishCourseTask } from '@/common/events/FinishCourseTask.ts'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { FinishItem } from '@/common/events/FinishItem.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { ExerciseRunState } from '@/common/run/ExerciseRunState.ts'
import type { SharedExercise } from '@/common/run/OtherDevice.ts'
import type { KnownAnswers } from '@/common/run/sendOnce.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { KeepAliveWrapper } from '@/common/widgets/KeepAliveWrapper.tsx'
import { SubmittedAnswerBase } from '@/pages/home/task/SubmittedAnswerBase.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { BasePageView } from '@/plugins/base_ui/widgets/BasePageView.tsx'
import { PageController } from '@/plugins/base_ui/widgets/PageController.ts'
import { ScrollPhysics } from '@/plugins/base_ui/widgets/ScrollPhysics.ts'
import { BlankFillInfo } from '@/plugins/base_ui/widgets/textspan/BlankFillInfo.ts'
import { HomeworkTaskSubmittedResult } from '@/publicModel/HomeworkTaskSubmittedResult.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { FrameCallbacks } from '@/toolkit/FrameCallbacks.ts'
import { whenUncovered } from '@/toolkit/seen.ts'
import type { WriteDetailModel } from './model/WriteDetailModel.ts'
import type { WriteModel } from './model/WriteModel.ts'
import { PaperProgress } from './PaperProgress.ts'
import { type PaperSource, saveRequest } from './paperRequests.ts'
import { questionTypeOf } from './questionTypes.ts'
import { answersIn, knownAnswers } from './sentPaper.ts'
import { WriteAnswerSheetPage } from './WriteAnswerSheetPage.tsx'
import type { WritePracticePage } from './WritePracticePage.tsx'
import styles from './WritePracticePageState.module.css'
import { WriteUtils } from './WriteUtils.ts'
import { pagesOf, type WrittenPage } from './WrittenPage.ts'
import { watchEndPull } from './watchEndPull.ts'
import { PaperFrame, TimeCount } from './widgets/PaperFrame.tsx'
import { TouchWatch } from './widgets/TouchWatch.tsx'
import { WriteTitleContentItem } from './widgets/WriteTitleContentItem.tsx'

export class WritePracticePageState extends ExerciseRunState<WritePracticePage> {
  private pages: WrittenPage[] = []
  /** Made once: an answer draws its own page and no other. */
  private readonly views: ReactNode[] = []
  private readonly _pageController = new PageController()
  private current = 0
  private progress: PaperProgress | null = null
  /** The phone may have answers of this paper. */
  private isStored = false
  /** Seconds that the pupil had spent when the answer sheet came. */
  private timeCount = 0
  private isAutomatic = false

  private get paper(): WriteDetailModel {
    return this.widget.writeDetailModel
  }

  private get source(): PaperSource {
    const { homeworkItem, courseTask } = this.widget
    return { writtenExamId: this.paper.id, homeworkItem, courseTask }
  }

  override initState(): void {
    super.initState()
    this.progress = new PaperProgress(this.paper, this.source)
    for (const title of this.paper.titles) WriteUtils.setNumber(title.questions)
    this.pages = pagesOf(this.paper)
    watchEndPull(this._pageController, () => this._pushAnswerSheet())
    void this._loadCacheAnswer()
  }

  private async _loadCacheAnswer(): Promise<void> {
    const kept = (await this.progress?.read()) ?? null
    this.isStored = kept !== null
    this.clock.add(Number(kept?.totalTime) || 0)
    this.paper.setAnswerBy(kept)
    this.startTimeCount()
    this.setState(() => {
      this.loadDataStatus = 'success'
    })
  }

  // How far the pupil is.

  protected override get keepsAnswers(): boolean {
    return true
  }

  protected override get isUntouched(): boolean {
    return !this.paper.libs.some(lib => lib.isTouched)
  }

  protected override get remainingCount(): number {
    this.paper.refreshFinishedAndTotalLibsCount()
    return this.paper.totalLibsCount - this.paper.finishedLibsCount
  }

  // The answers on the phone.

  private get document(): JsonMap {
    this.paper.totalTime = this._wasteTime
    this.paper.refreshFinishedAndTotalLibsCount()
    return this.paper.answerJson
  }

  protected override async storeAnswers(): Promise<boolean> {
    if (!this.progress || (this.isUntouched && !this.isStored)) return true
    this.isStored = true
    return this.progress.keep(() => (this.isUntouched ? null : this.document))
  }

  protected override async clearCache(): Promise<boolean> {
    return !this.progress || this.progress.remove()
  }

  /** The pupil sees the answer first. */
  private readonly onTouched = () => FrameCallbacks.afterNextFrame(() => void this.keepAnswers())

  // Handing in.

  private get known(): KnownAnswers<string> {
    return knownAnswers(this.paper, this.source, task => this.postTask(task))
  }

  protected override get shared(): SharedExercise | null {
    const { known } = this
    const { item } = this.widget
    return item ? { place: this.paper.id ?? '', known, item } : null
  }

  protected override async sendAnswers(): Promise<boolean> {
    if (!UserData.loggedUserData) {
      this.toast('缺少用户信息!')
      return false
    }
    const document: JsonMap = { ...this.document, time: this.timeCount }
    try {
      const given = answersIn(this.paper, document)
      return await this.sendOnce(given, this.known, () => this.sendDocument(document))
    } catch (error) {
      // Who only wanted to leave is asked.
      if (!this.isAutomatic) this.tellFailure(error)
      throw error
    }
  }

  private async sendDocument(document: JsonMap): Promise<boolean> {
    if (!(await this.mayReplace())) return true
    const { isSuccess, note, data } = await this.postTask(
      saveRequest(this.source, {
        info: JSON.stringify(document),
        score: document.score,
        totalScore: document.totalScore,
        accuracyRate: this.paper.accuracyRate,
        wasteTime: this.timeCount,
      }),
    )
    if (isSuccess) {
      this._submittedResult = HomeworkTaskSubmittedResult.fromJson(data)
      return true
    }
    const problem = note || '提交作答数据异常'
    ReportManager.getInstance().handleGeneralError(this.reportKey, '20900', problem)
    if (!note) this.toast(problem)
    return false
  }

  protected override onHandedIn(): void {
    const { homeworkItem, onHandedIn } = this.widget
    const { document: answerData } = this
    const id = homeworkItem?.id ?? null
    const [score, totalScore] = [Number(answerData.score), Number(answerData.totalScore)]
    onHandedIn?.(new SubmittedAnswerBase({ id, score, totalScore, answerData }))
  }

  protected override tellLists(isUnsure: boolean): void {
    const { homeworkItem, courseTask } = this.widget
    if (homeworkItem) {
      const data = { written: this.paper }
      new FinishHomeworkTask({ taskItem: homeworkItem, isUnsure, data }).fireEvent()
    } else if (courseTask) new FinishCourseTask({ taskItem: courseTask, isUnsure }).fireEvent()
    else EnentBusUtils.eventBus.fire(new FinishItem(this.paper.id))
  }

  /** Who has tapped the button goes on on the answer sheet. Who only wanted to leave is asked. */
  protected override async onSaveAnswerFailed(): Promise<void> {
    if (this.isAutomatic) await super.onSaveAnswerFailed()
    else this.startTimeCount()
  }

  /** Back to the paper, over the answer sheet and a report from which the pupil has begun again. */
  protected override leave(): void {
    super.vlPop({ pageNames: ['WritePage'] })
  }

  protected override _pop(): void {
    // What is being typed is checked now.
    this.hideKeyBoard()
    if (!this.isUntouched && this.remainingCount < 1) {
      this._pushAnswerSheet({ autoSubmitAnswer: true })
    } else super._pop()
  }

  private _pushAnswerSheet({ autoSubmitAnswer = false } = {}): void {
    this.hideKeyBoard()
    if (this.loadDataStatus !== 'success' || !this.context.route?.isCurrent || this.isLeaving) return
    this.timeCount = this._wasteTime
    this.lookAround()
    void new WriteAnswerSheetPage(this.paper, {
      autoSubmitAnswer,
      onTapLib: (_, question) => this._onTapLib(question),
      isBusy: () => this.isLeaving,
      submitAnswer: isAutomatic => {
        this.isAutomatic = isAutomatic
        return this.saveAnswer()
      },
    }).beingPush(this.context)
  }

  // The pages.

  private _onTapLib(question: WriteModel): void {
    const index = this.pages.findIndex(page => page.question === question)
    if (index >= 0) this._pageController.jumpToPage(index)
  }

  private readonly _next = async (_: WriteModel, index: number): Promise<void> => {
    const next = index + 1
    if (next >= this.pages.length) {
      this._pushAnswerSheet()
      return
    }
    this.showPage(next)
    await this._pageController.animateToPage(next, { duration: 300, curve: 'ease' })
  }

  private showPage(index: number): void {
    if (index === this.current) return
    void VLAudioPlayer.pause()
    this.setState(() => {
      this.current = index
    })
  }

  private _onPageEndChangedBetween(from: number, index: number): void {
    if (from === index) return
    this.showPage(index)
    // The answer sheet, from which the pupil may have come, goes first.
    void whenUncovered(this.context).then(() => FrameCallbacks.afterNextFrame(() => this.followKeyboard()))
  }

  /** Opens the keyboard where there is something to type. */
  private followKeyboard(): void {
    if (!this.isOpen || !this.context.route?.isCurrent) return
    const [blank] = this.pages[this.current]?.question.libs[0]?.blankInfoList ?? []
    if (!(blank instanceof BlankFillInfo)) this.hideKeyBoard()
    else if (!VLString.isNotEmpty(blank.text)) blank.requestFocus()
  }

  private buildPage(index: number): ReactNode {
    const question = this.pages[index]?.question
    if (!question) return null
    const View = questionTypeOf(question)?.Item ?? WriteTitleContentItem
    this.views[index] ??= (
      <KeepAliveWrapper>
        {new View(question, index, (each, from) => void this._next(each, from)).toElement()}
      </KeepAliveWrapper>
    )
    return this.views[index]
  }

  private readonly seconds = () => this._wasteTime

  override widgetOfContent(): ReactNode {
    return (
      <TouchWatch onTouched={this.onTouched} className={styles.pages}>
        {BasePageView.builder(
          this._pageController,
          (_, index) => this.buildPage(index),
          this.pages.length,
          ScrollPhysics.bouncing,
          { onPageEndChangedBetween: (from, to) => this._onPageEndChangedBetween(from, to) },
        )}
      </TouchWatch>
    )
  }

  override build(): ReactNode {
    return (
      <VLWillPopScope
        onWillPop={() => {
          this._pop()
          return false
        }}
      >
        <PaperFrame
          pages={this.pages}
          current={this.current}
          actions={this.loadDataStatus === 'success' ? [<TimeCount key="time" seconds={this.seconds} />] : []}
          onBack={() => this._pop()}
          onSheet={() => this._pushAnswerSheet()}
        >
          {this.widgetOfLoadDataStatus()}
        </PaperFrame>
      </VLWillPopScope>
    )
  }
}
