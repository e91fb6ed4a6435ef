import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { ExaminationCacheUtils } from '@/common/cache/ExaminationCacheUtils.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { AppAnswerTools } from '@/common/tools/AppAnswerTools.ts'
import { inTime } from '@/common/utils/inTime.ts'
import { HomeworkTaskSubmittedMinFinishRateAlert } from '@/common/widgets/HomeworkTaskSubmittedMinFinishRateAlert.tsx'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import type { WordExamType } from '@/pages/enum/WordExamType.ts'
import { VLDouble } from '@/plugins/base_kit/base/extension/VLDouble.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { VLBriefTimer } from '@/plugins/base_kit/base/utils/VLBriefTimer.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { HomeworkTaskSubmittedResult } from '@/publicModel/HomeworkTaskSubmittedResult.ts'
import { PageStatusData } from '@/publicModel/PageStatusData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { WordsAnswerCacheModel } from '../model/cache/WordsAnswerCacheModel.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import type { WordQuizPage } from '../quiz/WordQuizPage.ts'
import { isOtherPupil } from '../utils/isOtherPupil.ts'
import { unsavedExit } from '../utils/unsavedExit.ts'

const isBegun = ({ isDone, wrongNum }: WordDetailsModel) => isDone || wrongNum > 0

/** Milliseconds after which an upload counts as failed, so that the pupil can try again. */
const patience = 60_000

/** What a practice keeps of its answers, the time that it takes, and how both reach the server. */
export abstract class WordRunState<
  Answer extends { score: number | null },
  W extends WordQuizPage = WordQuizPage,
> extends AppWidgetStateNetRequest<W> {
  abstract readonly examType: WordExamType
  /** By the ids of the words. In homework this is the part of the homework's answers that the host keeps. */
  protected answerDataMap = new Map<string, Answer>()
  protected readonly _pageStatusData = new PageStatusData()
  protected _submittedResult: HomeworkTaskSubmittedResult | null = null
  /** The run was complete when it was opened: it is only handed in. */
  protected _alreadyFinished = false
  /** A save or the way out has begun, and nothing else may. */
  protected _isLeaving = false
  /** While the pupil is at the questions. */
  private _timer: VLBriefTimer | null = null
  private _spentTime = 0
  /** Whose answers these are, whoever logs in meanwhile. */
  private readonly _pupil = UserData.loggedUserData
  /** Saving a practice has failed before. */
  private _hasFailed = false

  /** The mode's own part of the answers, made when it is missing. */
  protected abstract answersIn(cache: WordsAnswerCacheModel): Map<string, Answer>
  /** Whether nothing is left to be answered. Homework is handed in only then. */
  protected abstract isComplete(): boolean
  /** The request that hands a homework in; null when its answers could not be kept. */
  protected abstract homeworkRequest(answers: ReadonlyMap<string, Answer>): Promise<VLDioRequestTask | null>
  /** Saves a practice outside homework. Fails like a request. */
  protected abstract saveAnswerForOther(): Promise<void>

  protected get isHomework(): boolean {
    return this.widget.isHomework
  }

  override userDataChangedHandle(user: UserData | null): boolean {
    if (isOtherPupil(user, this._pupil)) this.closePage()
    return true
  }

  /** The words that the pupil has answered at least once. */
  protected get begunWords(): WordDetailsModel[] {
    return this.widget.words.filter(isBegun)
  }

  /** Brings back what the host has kept of a homework. */
  protected openAnswers(): void {
    const { answerCacheModel } = this.widget
    if (!this.isHomework || !answerCacheModel) return
    this.answerDataMap = this.answersIn(answerCacheModel)
    this._spentTime = this.earlierTime(answerCacheModel) * 1000
  }

  /** The seconds of earlier visits that count. */
  protected earlierTime(cache: WordsAnswerCacheModel): number {
    return cache.timeOf(this.examType.value)
  }

  /** In seconds. */
  protected get _wasteTime(): number {
    return Math.floor((this._spentTime + this._pendingTime) / 1000)
  }

  protected startTimeCount(): void {
    if (!this._isLeaving) this._timer ??= new VLBriefTimer(new Date())
  }

  protected stopTimeCount(): void {
    if (!this._timer) return
    this._spentTime += this._pendingTime
    this._timer = null
    void this.updateCache()
  }

  /** Keeps the answers to a homework, and the time up to now, on the phone. Answers whether it has them. */
  protected async updateCache(): Promise<boolean> {
    if (!this.isHomework) return false
    this.widget.answerCacheModel?.setTime(this.examType.value, this._wasteTime)
    return this._storeCache()
  }

  protected async clearCache(): Promise<void> {
    if (!this.isHomework) return
    this.widget.answerCacheModel?.clearAnswers(this.examType.value)
    await this._storeCache()
  }

  /** Hands the answers in and leaves. A homework that is not complete stays on the phone. */
  protected async saveAnswer(): Promise<void> {
    if (this._isLeaving) return
    if (this.isHomework && !this.isComplete()) {
      this.closePage()
      return
    }
    this.stopTimeCount()
    this._isLeaving = true
    const isSaved = await this._innerSaveAnswer()
    if (!this.mounted) return
    if (isSaved) {
      await this.onSaveAnswerSuccess()
      return
    }
    this._isLeaving = false
    this.onSaveAnswerFailed()
  }

  /** The answers as they are handed in with a homework, by the ids of the words. */
  protected get answersOfHomework(): ReadonlyMap<string, Answer> {
    return this.answerDataMap
  }

  /** The mean of all answers. */
  protected scoreOf(answers: ReadonlyMap<string, Answer>): number {
    const scores = [...answers.values()].map(({ score }) => score ?? 0)
    return this.roundScore(scores.reduce((sum, score) => sum + score, 0) / scores.length)
  }

  protected roundScore(score: number): number {
    return VLDouble.vlFixed(score)
  }

  /** Keeps the answers as a document in the object storage. Gives its address, or null. */
  protected async uploadAnswers(info: string): Promise<string | null> {
    // A run that is only handed in has not been drawn yet.
    if (!this._alreadyFinished) this.showLoading()
    try {
      const reply = await inTime(AppAnswerTools.uploadInfo(info, this.widget.moduleKey.value), patience)
      return reply?.error ? null : filledText(reply?.data)
    } finally {
      this.removeOverlayEntry()
    }
  }

  /** The server has accepted the answers to a homework. */
  protected onHandedIn(_answers: ReadonlyMap<string, Answer>): void {}

  /** Nobody is kept in a run without a network. A homework waits on the phone; a practice would be lost. */
  private onSaveAnswerFailed(): void {
    const retry = () => void this.saveAnswer()
    const leave = () => this.closePage()
    if (!this.isHomework && this._hasFailed) {
      this.showMessageDialog(...unsavedExit(retry, leave))
      return
    }
    this._hasFailed = true
    this.showMessageDialog('上传答案失败，请重试', {
      onWillPop: false,
      confirmCallback: retry,
      cancelCallback: this.isHomework ? leave : () => this.startTimeCount(),
    })
  }

  protected async onSaveAnswerSuccess(): Promise<void> {
    ReportManager.getInstance().resetErrorCount()
    this._pageStatusData.refreshData = true
    if (this.widget.homeworkType === HomeworkType.word) await this.toFinishPage()
    else this.closePage()
  }

  /** Leaves the quiz. A homework with too low a score tells so first. */
  protected closePage(): void {
    if (!this.mounted) return
    this.stopTimeCount()
    this._isLeaving = true
    GlobalLoading.dismiss()
    const { navigator, route } = this.context
    const leave = () => route && navigator.removeRoute(route, this._pageStatusData)
    if (!this._submittedResult) leave()
    else
      new HomeworkTaskSubmittedMinFinishRateAlert(this._submittedResult, { onClose: leave }).show(
        this.context,
      )
  }

  /** The results take the place of the quiz, or lie over what it still has to tell. */
  protected async toFinishPage(): Promise<void> {
    const loaded = await import('../WordPracticeFinishPage.tsx').catch(() => null)
    if (!this.mounted) return
    if (!loaded) {
      this.closePage()
      return
    }
    const { WordPracticeFinishPage } = loaded
    const { runKind, moduleKey, wordUnit, moduleId, again } = this.widget
    const finish = new WordPracticeFinishPage(
      runKind,
      this.begunWords,
      this.examType,
      this._wasteTime,
      moduleKey,
      { wordUnit, moduleId, again },
    )
    const { navigator, route: own } = this.context
    if (this._submittedResult) {
      this.closePage()
      void finish.beingPush(this.context)
      return
    }
    GlobalLoading.dismiss()
    void navigator.pushAndRemoveUntil(finish.vlPushedRoute, route => route !== own, this._pageStatusData)
  }

  override dispose(): void {
    this.stopTimeCount()
    super.dispose()
  }

  /** In milliseconds. */
  private get _pendingTime(): number {
    return this._timer ? Math.max(0, Date.now() - this._timer.beginDate.getTime()) : 0
  }

  private async _innerSaveAnswer(): Promise<boolean> {
    try {
      if (this.isHomework) return await this.saveAnswerForHomework()
      await this.saveAnswerForOther()
      return true
    } catch (error) {
      ReportManager.getInstance().handleRequestError(this.widget.moduleKey.value, error)
      return false
    }
  }

  private async saveAnswerForHomework(): Promise<boolean> {
    const answers = this.answersOfHomework
    if (answers.size === 0) return true
    const request = await this.homeworkRequest(answers)
    if (!request) return false
    const { data } = await this.postTask(request, { returnSuccessOnly: true })
    this._submittedResult = HomeworkTaskSubmittedResult.fromJson(data)
    // The answers are safe: nobody waits for the phone to forget them.
    void this.clearCache()
    this.onHandedIn(answers)
    return true
  }

  private async _storeCache(): Promise<boolean> {
    const { itemId, courseTask, answerCacheModel } = this.widget
    const account = this._pupil?.loginAccount
    if (!account || !answerCacheModel) return false
    const key = itemId ?? courseTask?.id ?? ''
    return ExaminationCacheUtils.saveWordHomeworkAnswerCache(account, key, answerCacheModel)
  }
}
