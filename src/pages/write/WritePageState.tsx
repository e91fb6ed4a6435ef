import type { ReactNode } from 'react'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { itemRequest } from '@/common/run/itemRequests.ts'
import { isJustHandedIn, keyOf, withReceipt } from '@/common/run/receipts.ts'
import { redoWarning } from '@/common/run/redoWarning.ts'
import { arrivedBefore, forgetSent, type GivenAnswers } from '@/common/run/sendOnce.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { inTime } from '@/common/utils/inTime.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { SubmittedAnswerBase } from '@/pages/home/task/SubmittedAnswerBase.ts'
import { MaterialDetailModel } from '@/pages/text/model/MaterialDetailModel.ts'
import { PracticeTypes } from '@/pages/text/model/PracticeTypes.ts'
import { isMap, mapsIn } from '@/platform/json.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { WriteDetailModel } from './model/WriteDetailModel.ts'
import { PaperProgress } from './PaperProgress.ts'
import { itemIdOf, lastAnswerRequest, paperRequest } from './paperRequests.ts'
import { answersIn, knownAnswers } from './sentPaper.ts'
import type { WritePage } from './WritePage.tsx'
import { pagesOf } from './WrittenPage.ts'
import { WritePageButtons, WritePageContent } from './widgets/WritePageContent.tsx'
import { writeReport } from './writeReport.ts'

/** Milliseconds that the content waits for the answers on the phone. */
const patience = 1000

/** What was handed in last, and its key: the server may be slow to show it. */
let latest: { key: string; answer: SubmittedAnswerBase } | null = null

export class WritePageState extends AppWidgetStateNetRequest<WritePage> {
  protected override readonly pageName = PageName.writePractice
  /** The paper may have been done there. */
  protected override readonly loadsOnWayBack = true
  /** Never answered itself: whoever answers or reads it gets a copy. */
  private _writeDetailModel: WriteDetailModel | null = null
  private progress: PaperProgress | null = null
  private rows: readonly PracticeTypes[] = []
  private submittedAnswer: SubmittedAnswerBase | null = null
  /** Unfinished answers wait on the phone. */
  private hasCache = false
  /** Of several only the last one counts. */
  private loads = 0
  /** As the pupil knows it. */
  private item: TaskBadDetailsData | CourseTaskDetailsItem | null = null

  override getModule(): ModuleKey {
    return ModuleKey.wordHomeworkNew
  }

  override initState(): void {
    super.initState()
    this.item = this.widget.homeworkItem ?? this.widget.courseTask
    void this._loadData()
  }

  protected override loadAgain(): void {
    if (this.loadDataStatus === 'loading') return
    void this._getCache()
    void this._loadData()
  }

  /** Brings the page up to date: the pupil may have done the paper, here or elsewhere, or the teacher has sent it back. */
  private async _loadData(): Promise<void> {
    const load = ++this.loads
    try {
      const isDone = await (this.loadDataStatus === 'success' ? this._getHomeworkItem() : this.loadPaper())
      const answer = isDone ? await this._getAnswerScore() : null
      if (load !== this.loads) return
      // What is sent back at once still shows its result.
      if (isDone || this.submittedAnswer !== latest?.answer) this.takeAnswer(answer)
      await inTime(this._getCache(), patience)
      this.setState(() => {
        this.loadDataStatus = this.rows.length > 0 ? 'success' : 'empty'
      })
    } catch (error) {
      if (this.loadDataStatus !== 'success') {
        this.showLoadFailure(error, { hasContent: false })
        return
      }
      // Right after handing in, a word of the network would read as if that had failed.
      this.printLog(String(error))
      this.isOutdated = true
    }
  }

  /** Answers whether it has been done before. */
  private async loadPaper(): Promise<boolean> {
    const { data } = await this.ask(paperRequest(this.widget))
    const paper = itemIdOf(this.widget) ? this._paperOfItem(data) : WriteDetailModel.fromJson(data)
    this._writeDetailModel = paper
    this.progress = new PaperProgress(paper, this.widget)
    const titles = pagesOf(paper).length > 0 ? paper.titles : []
    this.rows = titles.map(({ id, getName, totalScore }) =>
      Object.assign(new PracticeTypes(), { id, practiceTypeName: getName, score: 0, totalScore }),
    )
    return this.isDone
  }

  /** Answers whether it is done. Of homework that was sent back the server may still have the earlier answer. */
  private async _getHomeworkItem(): Promise<boolean> {
    if (!this.item) return true
    this.item = withReceipt(this.item)
    const { homeworkItem, courseTask } = this.widget
    const { data } = await this.ask(itemRequest({ taskId: homeworkItem?.id ?? null, courseTask }))
    if (isMap(data)) {
      this.item = homeworkItem ? TaskBadDetailsData.fromJson(data) : CourseTaskDetailsItem.fromJson(data)
      this.item = withReceipt(this.item)
    }
    return this.item.finished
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
    const found = await progress.read()
    const given = found && answersIn(paper, found)
    const hasArrived = given !== null && (await this.hasArrived(paper, given))
    // The server may have been slow, and the pupil have written anew.
    const kept = given && (await progress.read())
    // Whoever is still at the questions has to know them again there.
    const isHandedIn =
      hasArrived && this.isInFront && kept !== null && answersIn(paper, kept).result === given.result
    if (isHandedIn) {
      void progress.remove()
      forgetSent(UserData.loggedUserData?.id, given.place)
    }
    this.setState(() => {
      this.hasCache = kept !== null && !isHandedIn
    })
  }

  private hasArrived(paper: WriteDetailModel, given: GivenAnswers<string>): Promise<boolean> {
    const known = knownAnswers(paper, this.widget, task => this.ask(task))
    // The item that was opened does not know what was handed in since.
    known.item = this.submittedAnswer ? { finished: true } : this.item
    return arrivedBefore(UserData.loggedUserData?.id, given, known)
  }

  /** Holds up nobody who has the paper before their eyes. */
  private ask(task: VLDioRequestTask) {
    task.showLoading = this.loadDataStatus !== 'success'
    return this.postTask(task, { returnSuccessOnly: true })
  }

  /** What was handed in last. */
  private async _getAnswerScore(): Promise<SubmittedAnswerBase | null> {
    const { paperId } = this
    if (latest?.key === keyOf(paperId) && isJustHandedIn(paperId)) return latest.answer
    const { data } = await this.ask(lastAnswerRequest(this.widget))
    if (!isMap(data)) return this.submittedAnswer
    const answer = SubmittedAnswerBase.fromJson(data)
    await answer?.loadAnswerData()
    return answer
  }

  private takeAnswer(answer: SubmittedAnswerBase | null) {
    this.submittedAnswer = answer
    const scores = mapsIn(answer?.answerData?.titleList)
    for (const row of this.rows) {
      const title = scores.find(({ id }) => id === row.id)
      row.score = (title && JsonUtils.tryGetDouble(title, 'score')) ?? (answer && row.score) ?? 0
    }
  }

  private readonly onHandedIn = (answer: SubmittedAnswerBase) => {
    latest = { key: keyOf(this.paperId), answer }
    // What the server is about to say is older.
    this.loads++
    this.setState(() => {
      this.hasCache = false
      this.takeAnswer(answer)
    })
  }

  private get paperId(): string | null {
    return this._writeDetailModel?.id ?? null
  }

  private get canRedo(): boolean {
    return (this.item ?? this.widget).canRedo
  }

  /** Whether it has been answered before. */
  private get isDone(): boolean {
    return this.item?.finished ?? this.widget.finishAction === 'complete'
  }

  /** Goes on where the paper may be done, again or for the first time. The teacher may have sent it back meanwhile. */
  private async ifOpen(goOn: () => unknown): Promise<void> {
    const { navigator } = this.context
    const { currentPage } = navigator
    if (!this.canRedo) await GlobalLoading.during(this._loadData())
    // Who has left meanwhile wants nothing more.
    if (navigator.currentPage !== currentPage) return
    if (this.canRedo) goOn()
    else this.toast('当前作业不允许重复作答哦~')
  }

  private _toPractice({ redo = false }: { redo?: boolean } = {}): void {
    const { _writeDetailModel: paper, progress } = this
    if (!paper) return
    const load = async () => {
      if (redo) await progress?.remove()
      const { WritePracticePage } = await import('./WritePracticePage.tsx')
      return new WritePracticePage(paper.copyWith(), this.widget, this.onHandedIn, this.item)
    }
    void this.ifOpen(() => openScreen(this.context, load))
  }

  /** Doing it again costs what the pupil has answered, as is said where it was tapped. */
  private warnAndPractice(options: { redo?: boolean } = {}, context = this.context): void {
    const confirmCallback = () => this._toPractice(options)
    const warn = { confirmButtonStyle: 'warning', confirmCallback } as const
    void this.ifOpen(() => MessageDialog.showMessageDialog(context, redoWarning, warn))
  }

  /** Of a paper that was handed in before, the server may have no answer to show yet. */
  private readonly begin = () => {
    if (this.hasCache || !this.isDone) this._toPractice()
    else this.warnAndPractice()
  }

  private readonly again = () => {
    if (this.hasCache) this._toPractice()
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
      canRedo: this.canRedo,
      onTapRedo: context => {
        if (this.hasCache) this.warnAndPractice({ redo: true }, context)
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
