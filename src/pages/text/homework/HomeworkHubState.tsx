import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { FinishCourseTask } from '@/common/events/FinishCourseTask.ts'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { type HomeworkItem, isOpenNow } from '@/common/run/itemRequests.ts'
import { noteLoaded } from '@/common/run/presence.ts'
import { isJustHandedIn, isToRepeat, noteStatus } from '@/common/run/receipts.ts'
import { redoWarning } from '@/common/run/redoWarning.ts'
import { forgetSent, type KnownAnswers, placeOf } from '@/common/run/sendOnce.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { isKnownFailure } from '@/plugins/net/error/isKnownFailure.ts'
import { TransportError } from '@/plugins/net/error/TransportError.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { oneAttempt } from '@/publicModel/itemStatus.ts'
import { PageStatusData } from '@/publicModel/PageStatusData.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { PracticeTypes } from '../model/PracticeTypes.ts'
import { dropArrived, type KeptAnswers } from './dropArrived.ts'
import { HomeworkHubContent } from './HomeworkHubContent.tsx'

interface HubPage extends AppWidget, HomeworkItem {
  readonly title: string | null
  /** 2: a single attempt. */
  readonly answerTimes: number | null
  /** With a single attempt: the server has the item open. */
  readonly canRedo: boolean
  /** Whether the pupil may see scores and answers. */
  readonly answerPublic: boolean
}

/**
 * A homework item that is practised in several ways: it shows what the server and the phone know of each, opens one at
 * a time and looks again when the pupil comes back.
 */
export abstract class HomeworkHubState<
  W extends HubPage,
  Kept extends KeptAnswers,
> extends AppWidgetStateNetRequest<W> {
  practiceTypes: readonly PracticeTypes[] = []
  /** Of the whole item. */
  score: number | null = null
  protected totalScore = 100
  protected abstract answerCacheModel: Kept
  /** Whoever shows the item has not heard of new answers yet. */
  private hasNews = false
  private loads = 0
  /** Two runs of one item would overwrite each other's answers. */
  private isOpening = false

  /** Brings the item from the server and gives the function that shows it; null when something is missing. */
  protected abstract loadItem(): Promise<(() => void) | null>
  /** The ways of practising, with the scores that the server has. */
  protected abstract loadPracticeTypes(): Promise<readonly PracticeTypes[]>
  /** The answers that wait on the phone. */
  protected abstract readAnswers(account: string): Promise<Kept>
  protected abstract storeAnswers(account: string): Promise<boolean>
  /** Null for a way that the module does not know. */
  protected abstract statusOf(item: PracticeTypes): PracticeTypes['status']
  /** Opens a way of practising, and gives with what it closes. */
  protected abstract openRun(item: PracticeTypes): Promise<unknown>
  /** Shows what the pupil has handed in for one way of practising. */
  protected abstract readonly onScore: (item: PracticeTypes) => void
  /** The same for all of them. */
  protected abstract readonly onReport: () => void
  /** New answers are in. */
  protected onHandedIn(_item: PracticeTypes): void {}

  override initState(): void {
    super.initState()
    void this._loadData()
  }

  /** Only who has just handed something in waits for what it brings. */
  protected override loadAgain(): void {
    void this._loadData({ tellsFailure: this.hasNews })
  }

  /** The server has a score for each of them. */
  get allFinished(): boolean {
    return this.practiceTypes.every(({ score }) => score !== null)
  }

  /** Under which the phone keeps the answers. */
  protected get itemId(): string {
    return this.widget.taskId ?? this.widget.courseTask?.id ?? ''
  }

  protected get account(): string {
    return UserData.loggedUserData?.loginAccount ?? ''
  }

  /** Names a way of practising to whoever remembers what was handed in. */
  private placeOf({ practiceType }: PracticeTypes): string {
    return placeOf(practiceType, this.itemId)
  }

  private readonly isRedoable = (item: PracticeTypes): boolean =>
    this.widget.answerTimes !== oneAttempt || isToRepeat(this.placeOf(item))

  protected request(task: VLDioRequestTask) {
    return this.postTask(task, { returnSuccessOnly: true })
  }

  /** For a run, which may have to ask whether its answers have arrived. */
  protected known({ practiceType, score: earlier }: PracticeTypes): KnownAnswers {
    const isSame = (each: PracticeTypes) => each.practiceType === practiceType
    return { earlier, ask: async () => (await this.loadPracticeTypes()).find(isSame)?.score }
  }

  private async _loadData({ tellsFailure = true } = {}): Promise<void> {
    this.isOutdated = false
    const load = ++this.loads
    const isOvertaken = () => load !== this.loads || !this.mounted
    try {
      if (!this.account) throw new Error('Nobody is logged in')
      const show = await this.loadItem()
      if (isOvertaken()) return
      if (show) {
        show()
        noteLoaded(this.practiceTypes.map(type => this.placeOf(type)))
        this.noteHandedIn()
        this.tellFinished()
      } else this.tellFailure('No list', '数据异常，未能请求列表数据')
    } catch (error) {
      this.printLog(String(error))
      if (isOvertaken() || TransportError.isCancel(error)) return
      this.isOutdated = true
      // A pupil who is at something else meets a new load on the way back.
      if (tellsFailure && this.context.route?.isCurrent && !isKnownFailure(error)) this.tellLoadFailure()
    }
    await this.refreshAnswers().catch(error => this.printLog(String(error)))
    if (isOvertaken()) return
    // Only now, since what had arrived without a receipt may have been sent back too.
    if (this.loadDataStatus !== 'success') this.noteStatus(this.widget.canRedo)
    this.setState(() => {
      this.loadDataStatus = this.practiceTypes.length > 0 ? 'success' : 'failure'
    })
  }

  /** A score may be late, or that of an earlier attempt. It loads again on the way back from a report, or by itself. */
  private noteHandedIn() {
    for (const type of this.practiceTypes) type.isHandedIn = isJustHandedIn(this.placeOf(type))
    this.isOutdated = this.practiceTypes.some(({ isHandedIn }) => isHandedIn)
  }

  private tellLoadFailure() {
    const retry = () => {
      if (this.loadDataStatus === 'failure') {
        this.setState(() => {
          this.loadDataStatus = 'loading'
        })
      }
      void this._loadData()
    }
    this.showMessageDialog('网络开了小差~', { confirmText: '重试', confirmCallback: retry })
  }

  private noteStatus(isOpen: boolean) {
    if (this.widget.answerTimes !== oneAttempt || !this.allFinished) return
    noteStatus(
      this.practiceTypes.map(type => this.placeOf(type)),
      { isOpen },
    )
  }

  /** New answers may have finished the item. */
  private tellFinished(): void {
    if (!this.hasNews) return
    this.hasNews = false
    if (!this.practiceTypes.every(({ isDone }) => isDone)) return
    // Only the server knows whether the other ways are to be repeated too.
    this.tellLists(this.practiceTypes.some(type => isToRepeat(this.placeOf(type))))
  }

  private tellLists(isUnsure: boolean) {
    const { taskId, courseTask } = this.widget
    const event = courseTask
      ? new FinishCourseTask({ taskItem: new CourseTaskDetailsItem({ id: courseTask.id }), isUnsure })
      : new FinishHomeworkTask({ taskItem: new TaskBadDetailsData({ id: taskId }), isUnsure })
    event.fireEvent()
  }

  private async refreshAnswers() {
    const kept = await this.readAnswers(this.account)
    this.answerCacheModel = kept
    await dropArrived({
      itemId: this.itemId,
      kept,
      ways: this.practiceTypes,
      store: () => this.storeAnswers(this.account),
      isInUse: () => this.isOpening || kept !== this.answerCacheModel,
    })
    this.setState(() => {
      for (const type of this.practiceTypes) type.status = this.statusOf(type)
    })
  }

  private async toExamPage(item: PracticeTypes): Promise<void> {
    if (this.isOpening) return
    this.isOpening = true
    try {
      this.answerCacheModel = await this.readAnswers(this.account)
      if (this.statusOf(item) === null) {
        this.toast('当前版本暂不支持该练习，请更新后再试')
        return
      }
      const result = await this.openRun(item)
      if (this.mounted && result instanceof PageStatusData) this.comeBack(item, result)
    } catch (error) {
      this.tellFailure(error)
    } finally {
      this.isOpening = false
    }
  }

  private comeBack(item: PracticeTypes, { refreshData, refreshCache, isUnsure }: PageStatusData) {
    if (refreshData) {
      this.hasNews = !isUnsure
      this.setState(() => this.noteHandedIn())
    }
    if (isUnsure) this.tellLists(true)
    // Without a receipt the pupil has been told already that the network fails.
    if (refreshData || isUnsure) void this._loadData({ tellsFailure: refreshData })
    else if (refreshCache) this.refreshAnswers().catch(error => this.printLog(String(error)))
    if (refreshData) this.onHandedIn(item)
  }

  private readonly _onRedo = async (item: PracticeTypes): Promise<void> => {
    try {
      // The teacher may have sent it back since it was opened.
      if (!this.isRedoable(item) && (await isOpenNow(this, this.widget))) this.noteStatus(true)
      if (this.isRedoable(item)) this.showRetryConfirmDialog(item)
      else this.toast('当前作业不允许重复作答哦~')
    } catch (error) {
      this.tellFailure(error)
    }
  }

  /** Who has begun again and left half-way can also go on. */
  private showRetryConfirmDialog(item: PracticeTypes) {
    const goOn = { cancelText: '继续作答', cancelCallback: () => void this.toExamPage(item) }
    this.showMessageDialog(redoWarning, {
      ...(item.status === 2 ? goOn : {}),
      confirmButtonStyle: 'warning',
      confirmCallback: () => void this.redoHomework(item),
    })
  }

  private async redoHomework(item: PracticeTypes) {
    if (item.status !== null && item.practiceType !== null) {
      this.answerCacheModel.clearAnswers(item.practiceType)
      forgetSent(UserData.loggedUserData?.id, this.placeOf(item))
      await this.storeAnswers(this.account)
      this.setState(() => {
        item.status = this.statusOf(item)
      })
    }
    await this.toExamPage(item)
  }

  /** A report is null where the session does not allow it. */
  protected openReport(makeReport: () => BaseWidget | null): void {
    if (!this.widget.answerPublic) {
      this.toast('要老师公布答案才能查看报告噢')
      return
    }
    const report = makeReport()
    if (report) void report.beingPush(this.context)
    else this.toast('数据异常')
  }

  override getModule(): ModuleKey {
    return this.widget.moduleKey
  }

  override widgetOfContent(): ReactNode {
    const { title, answerPublic } = this.widget
    const { practiceTypes, score, totalScore, allFinished, isRedoable } = this
    return (
      <HomeworkHubContent
        {...{ title, practiceTypes, score, totalScore, allFinished, answerPublic, isRedoable }}
        onOpen={item => void this.toExamPage(item)}
        onRedo={this._onRedo}
        onScore={this.onScore}
        onReport={this.onReport}
      />
    )
  }

  override build(): ReactNode {
    return (
      <PicturePage
        picture="assets/images/word/单词_主页背景.png"
        appBar={AppBarUtils.buildCommonAppBar(this.context)}
      >
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this._loadData() })}
      </PicturePage>
    )
  }

  override dispose(): void {
    // A pupil who does not wait for the scores has finished it all the same.
    this.tellFinished()
    super.dispose()
  }
}
