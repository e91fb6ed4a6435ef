import type { ReactNode } from 'react'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { FinishCourseTask } from '@/common/config/FinishCourseTask.ts'
import { FinishHomeworkTask } from '@/common/config/FinishHomeworkTask.ts'
import { FinishItem } from '@/common/events/FinishItem.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { isJustHandedIn, withReceipt } from '@/common/run/receipts.ts'
import { arrivedBefore, forgetSent } from '@/common/run/sendOnce.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { inTime } from '@/common/utils/inTime.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { SubmittedAnswerBase } from '@/pages/home/task/SubmittedAnswerBase.ts'
import { MaterialDetailModel } from '@/pages/text/model/MaterialDetailModel.ts'
import { PracticeTypes } from '@/pages/text/model/PracticeTypes.ts'
import { isMap, type JsonMap, mapsIn } from '@/platform/json.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { WriteDetailModel } from './model/WriteDetailModel.ts'
import { PaperProgress } from './PaperProgress.ts'
import { itemIdOf, itemRequest, lastAnswerRequest, paperRequest } from './paperRequests.ts'
import { answersIn, knownAnswers } from './sentPaper.ts'
import type { WritePage } from './WritePage.tsx'
import { pagesOf } from './WrittenPage.ts'
import { WritePageButtons, WritePageContent } from './widgets/WritePageContent.tsx'
import { writeReport } from './writeReport.ts'

const finishEvents = [FinishItem, FinishCourseTask, FinishHomeworkTask]

const redoWarning = '重新作答后，将清除你原先的学习记录哦~是否确定？'
const noRedo = '当前作业不允许重复作答哦~'

/** Milliseconds that the content waits for the answers on the phone. */
const patience = 1000

/** What was handed in last, for who opens its paper again before the server can show it. */
let latest: { paperId: string | null; answer: SubmittedAnswerBase } | null = null

export class WritePageState extends AppWidgetStateNetRequest<WritePage> {
  protected override readonly pageName = PageName.writePractice
  /** Never answered itself: whoever answers or reads it gets a copy. */
  private _writeDetailModel: WriteDetailModel | null = null
  private progress: PaperProgress | null = null
  private rows: readonly PracticeTypes[] = []
  private submittedAnswer: SubmittedAnswerBase | null = null
  /** Unfinished answers wait on the phone. */
  private hasCache = false
  /** The server may have an answer to show: the paper was done before, or some exercise since. */
  private isAnswered = false
  private answerLoads = 0
  /** As the pupil knows it. */
  private item: TaskBadDetailsData | CourseTaskDetailsItem | null = null

  override getModule(): ModuleKey {
    return ModuleKey.wordHomeworkNew
  }

  override initState(): void {
    super.initState()
    this.item = this.widget.homeworkItem ?? this.widget.courseTask
    this.isAnswered = this.isDone
    const subscription = EnentBusUtils.eventBus.on().subscribe(event => {
      if (finishEvents.some(type => event instanceof type)) void this._onFinished()
    })
    this.vlAddStreamSubscription('finish', subscription)
    void this._loadData()
  }

  private async _loadData(): Promise<void> {
    try {
      const { data } = await this.postTask(paperRequest(this.widget), { returnSuccessOnly: true })
      const paper = itemIdOf(this.widget) ? this._paperOfItem(data) : WriteDetailModel.fromJson(data)
      if (pagesOf(paper).length === 0) {
        this.setState(() => {
          this.loadDataStatus = 'empty'
        })
        return
      }
      this._writeDetailModel = paper
      this.progress = new PaperProgress(paper, this.widget)
      this.rows = paper.titles.map(({ id, getName, totalScore }) =>
        Object.assign(new PracticeTypes(), { id, practiceTypeName: getName, score: 0, totalScore }),
      )
      const isLatest = this.isAnswered && latest?.paperId === paper.id && isJustHandedIn(paper.id)
      if (latest && isLatest) this.takeAnswer(latest.answer, latest.answer.answerData)
      const kept = inTime(this._getCache(), patience)
      if (this.isAnswered && !isLatest) await this._getAnswerScore()
      await kept
      this.setState(() => {
        this.loadDataStatus = 'success'
      })
    } catch (error) {
      this.showLoadFailure(error, { hasContent: false })
    }
  }

  /** The teacher may have sent it back, or the pupil has done it on another phone. */
  protected override loadAgain(): void {
    if (this._writeDetailModel) void this.refresh()
    else if (this.loadDataStatus === 'failure') void this._loadData()
  }

  private async refresh(): Promise<void> {
    try {
      if (await this.isFinished()) await this._getAnswerScore()
      else {
        this.isAnswered = false
        this.takeAnswer(null, null)
        await this._getCache()
      }
    } catch (error) {
      this.printLog(String(error))
      this.isOutdated = true
    }
    this.setState()
  }

  private _paperOfItem(data: unknown): WriteDetailModel {
    const { writtenTitleData } = MaterialDetailModel.fromJson(data)
    if (!writtenTitleData?.length) throw new Error('The material has no written titles')
    const { homeworkItem, courseTask } = this.widget
    return Object.assign(new WriteDetailModel(), {
      id: itemIdOf(this.widget),
      shortName: (homeworkItem ?? courseTask)?.name ?? null,
      writtenTitleBaseList: writtenTitleData,
    })
  }

  /** Looks for answers that wait on the phone. Those that were handed in after all are dropped. */
  private async _getCache(): Promise<void> {
    const { _writeDetailModel: paper, progress } = this
    if (!paper || !progress) return
    const kept = await progress.read()
    const isHandedIn = kept !== null && (await this.hasArrived(paper, kept))
    if (isHandedIn) void progress.remove()
    this.setState(() => {
      this.hasCache = kept !== null && !isHandedIn
    })
  }

  private async hasArrived(paper: WriteDetailModel, kept: JsonMap): Promise<boolean> {
    // Whoever is still at the questions has to know them again there.
    if (!this.isInFront) return false
    const pupilId = UserData.loggedUserData?.id
    const given = answersIn(paper, kept)
    const known = knownAnswers(paper, this.widget, task => this.ask(task))
    // The item that was opened does not know what was handed in since.
    known.item = this.submittedAnswer ? { finished: true } : this.item
    const hasArrived = await arrivedBefore(pupilId, given, known)
    if (hasArrived) forgetSent(pupilId, given.place)
    return hasArrived
  }

  /** Holds up nobody who has the paper before their eyes. */
  private ask(task: VLDioRequestTask) {
    task.showLoading = this.loadDataStatus === 'loading'
    return this.postTask(task, { returnSuccessOnly: true })
  }

  /** Takes over what was handed in last. */
  private async _getAnswerScore(): Promise<void> {
    const load = ++this.answerLoads
    const { data } = await this.ask(lastAnswerRequest(this.widget))
    if (!isMap(data)) return
    const answer = SubmittedAnswerBase.fromJson(data)
    const document = await answer?.loadAnswerData()
    // What was handed in on this page may not have reached the server's lists yet.
    const isNewer = this.submittedAnswer !== null && isJustHandedIn(this._writeDetailModel?.id ?? null)
    if (load !== this.answerLoads || isNewer) return
    this.takeAnswer(answer, document ?? null)
    await this._getCache()
  }

  private takeAnswer(answer: SubmittedAnswerBase | null, document: JsonMap | null) {
    this.submittedAnswer = answer
    const scores = mapsIn(document?.titleList)
    for (const row of this.rows) {
      const title = scores.find(({ id }) => id === row.id)
      row.score = (title && JsonUtils.tryGetDouble(title, 'score')) ?? (answer && row.score) ?? 0
    }
  }

  /** The pupil has just handed it in. The server may be slow to say so, or out of reach. */
  private readonly onHandedIn = (answer: SubmittedAnswerBase) => {
    latest = { paperId: this._writeDetailModel?.id ?? null, answer }
    this.setState(() => {
      this.hasCache = false
      this.takeAnswer(answer, answer.answerData)
    })
  }

  /** Any exercise was handed in, perhaps this one. What is on the screen stays, whatever fails. */
  private async _onFinished(): Promise<void> {
    this.isAnswered = true
    if (!this._writeDetailModel) return
    this.follow(this.item)
    try {
      if (await this.isFinished()) await this._getAnswerScore()
    } catch (error) {
      // Right after handing in, a word of the network would read as if that had failed.
      this.printLog(String(error))
    }
    this.setState()
  }

  /** Of homework that was sent back the server may still have the earlier answer. */
  private async isFinished(): Promise<boolean> {
    const request = itemRequest(this.widget)
    if (!request) return true
    const { data } = await this.ask(request)
    if (isMap(data)) {
      const { homeworkItem } = this.widget
      this.follow(homeworkItem ? TaskBadDetailsData.fromJson(data) : CourseTaskDetailsItem.fromJson(data))
    }
    return this.item?.finished ?? false
  }

  private follow(item: TaskBadDetailsData | CourseTaskDetailsItem | null) {
    this.item = item && withReceipt(item)
  }

  private get canRedo(): boolean {
    return (this.item ?? this.widget).canRedo
  }

  /** Whether it has been answered before. */
  private get isDone(): boolean {
    return this.item?.finished ?? this.widget.finishAction === 'complete'
  }

  private _toPractice({ redo = false }: { redo?: boolean } = {}): void {
    const { _writeDetailModel: paper, progress } = this
    if (!paper) return
    if (!this.canRedo) {
      this.toast(noRedo)
      return
    }
    void openScreen(this.context, async () => {
      if (redo) await progress?.remove()
      const { WritePracticePage } = await import('./WritePracticePage.tsx')
      return new WritePracticePage(paper.copyWith(), this.widget, this.onHandedIn)
    })
  }

  /** Doing it again costs what the pupil has answered, as is said where it was tapped. */
  private warnAndPractice(options: { redo?: boolean } = {}, context = this.context): void {
    MessageDialog.showMessageDialog(context, redoWarning, {
      confirmButtonStyle: 'warning',
      confirmCallback: () => this._toPractice(options),
    })
  }

  /** Of a paper that was handed in before, the server may have no answer to show yet. */
  private readonly begin = () => {
    if (this.hasCache || !this.isDone) this._toPractice()
    else this.again()
  }

  private readonly again = () => {
    if (!this.canRedo) this.toast(noRedo)
    else if (this.hasCache) this._toPractice()
    else this.warnAndPractice()
  }

  private readonly _toReportPage = () => {
    const { homeworkItem, answerPublic } = this.widget
    if (homeworkItem && !answerPublic) {
      this.toast('要老师公布答案才能查看报告噢')
      return
    }
    const title = homeworkItem?.name ?? this._writeDetailModel?.shortName ?? ''
    const report = writeReport(this.widget, title, {
      onTapRedo: context => {
        if (!this.canRedo) this.toast(noRedo)
        else if (this.hasCache) this.warnAndPractice({ redo: true }, context)
        else this._toPractice({ redo: true })
      },
      onTapCheckAnswer: context => void this._toReviewAnalysisPage(context),
    })
    if (report) void report.beingPush(this.context)
    else this.toast('数据异常')
  }

  /** Opens over the report. */
  private async _toReviewAnalysisPage(context: BuildContext): Promise<void> {
    const paper = this._writeDetailModel?.copyWith()
    const answers = await this.submittedAnswer?.loadAnswerData()
    if (!paper || !answers) {
      this.toast('获取答案失败，请重试')
      return
    }
    paper.setAnswerBy(answers)
    VLLog.i('WriteReviewAnalysisPage', paper.toJson())
    await openScreen(context, async () => {
      const { WriteReviewAnalysisPage } = await import('./review/WriteReviewAnalysisPage.tsx')
      return new WriteReviewAnalysisPage(paper)
    })
  }

  override didAppear(isPush: boolean): void {
    if (!isPush) {
      void this._getCache()
      // What was finished may not have been known when the lists were told.
      if (this.isAnswered && !this.submittedAnswer) void this._onFinished()
    }
    super.didAppear(isPush)
  }

  override widgetOfContent(): ReactNode {
    const { answerPublic } = this.widget
    return (
      <WritePageContent
        title={this._writeDetailModel?.shortName ?? ''}
        rows={this.rows}
        submittedAnswer={this.submittedAnswer}
        showsScores={answerPublic || !(this.isDone || this.submittedAnswer)}
      />
    )
  }

  override widgetOfEmpty(): ReactNode {
    return super.widgetOfEmpty('暂无试题')
  }

  private get buttons(): ReactNode {
    if (this.loadDataStatus !== 'success') return null
    return (
      <WritePageButtons
        isSubmitted={this.submittedAnswer !== null}
        hasCache={this.hasCache}
        canRedo={this.canRedo}
        onPractice={this.begin}
        onStartOver={() => this.warnAndPractice({ redo: true })}
        onAgain={this.again}
        onReport={this._toReportPage}
      />
    )
  }

  override build(): ReactNode {
    return (
      <PicturePage
        picture="assets/images/word/单词_主页背景.png"
        appBar={AppBarUtils.buildCommonAppBar(this.context)}
        bottomBar={this.buttons}
      >
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this._loadData() })}
      </PicturePage>
    )
  }
}
