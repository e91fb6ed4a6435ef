import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { AppAnswerTools } from '@/common/tools/AppAnswerTools.ts'
import { uploadRecording } from '@/common/tools/uploadRecording.ts'
import { inTime } from '@/common/utils/inTime.ts'
import { HomeworkTaskSubmittedMinFinishRateAlert } from '@/common/widgets/HomeworkTaskSubmittedMinFinishRateAlert.tsx'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import type { MessageDialogOptions } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { sendingTime } from '@/plugins/net/core/sendRequest.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { HomeworkTaskSubmittedResult } from '@/publicModel/HomeworkTaskSubmittedResult.ts'
import { PageStatusData } from '@/publicModel/PageStatusData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { AnswerClock } from './AnswerClock.ts'
import { HandIn } from './HandIn.ts'
import { OtherDevice, replaceQuestion, type SharedExercise } from './OtherDevice.ts'
import { loadedAt, noteUse } from './presence.ts'
import { forgetReceipt, noteReceipt } from './receipts.ts'
import { forgetSent, type GivenAnswers, type KnownAnswers, sendOnce } from './sendOnce.ts'
import { unsavedExit } from './unsavedExit.ts'

/** Milliseconds after which the upload of a document counts as failed, so that the pupil can try again. */
const patience = 20_000

/** What a pupil reads whose phone cannot store an answer. */
export const noRoom = '答案没能保存到手机，可能是存储空间不足。请清理一些空间后重试'

/**
 * The screen of an exercise. It measures the time that the pupil takes, keeps the answers on the phone, hands them in
 * once and closes with a `PageStatusData`.
 *
 * An exercise says how far the pupil is (`isUntouched`, `remainingCount`), how its answers are stored on the phone
 * (`storeAnswers`, `clearCache`) and how they are sent (`sendAnswers`). It calls `startTimeCount` once the questions
 * are there, `keepAnswers` after each answer, `saveAnswer` after the last one and `_pop` for the way back. All else is
 * a protected member with a usual form.
 */
export abstract class ExerciseRunState<W extends AppWidget = AppWidget> extends AppWidgetStateNetRequest<W> {
  protected readonly _pageStatusData = new PageStatusData()
  /** What the server says to answers that fall short of what the teacher asks. */
  protected _submittedResult: HomeworkTaskSubmittedResult | null = null
  /** The run was complete when it was opened: it is only handed in. */
  protected _alreadyFinished = false
  /** Whose answers these are, whoever logs in meanwhile. */
  protected readonly pupil = UserData.loggedUserData
  /** What the pupil has read aloud is being recorded, scored or saved. */
  protected isBusy = false
  /** Whether a reading counts only with its recording. */
  protected readonly needsRecording: boolean = true
  /** What the pupil is told when the answers could not be handed in. */
  protected failureText = '上传答案失败，请重试'
  /** What was read aloud, while it is being saved. The pupil can give it up. */
  private saving: OralEvaluatedItemV2 | null = null
  protected readonly clock = new AnswerClock(() => void this.updateCache())
  private readonly handIn = new HandIn()
  private isClosing = false
  /** The pupil goes on although the phone could not store the last answer. */
  private isUnkept = false
  /** Sending the answers has failed before. */
  private hasFailed = false
  /** From which the pupil may have handed in a homework meanwhile. */
  private otherDevice: OtherDevice | null = null
  /** The pupil stays with what has come from there. */
  private givesWay = false
  /** The time of what the pupil knew when opening the exercise. */
  private knownSince = 0
  /** What is handed in. */
  private sent: GivenAnswers<number | string> | null = null
  private rememberSent = () => {}

  /** Whether the phone keeps the answers for another visit. */
  protected abstract get keepsAnswers(): boolean
  /** Whether there is nothing that the pupil could lose by leaving. */
  protected abstract get isUntouched(): boolean
  /** How many questions are open. */
  protected abstract get remainingCount(): number
  /** Writes answers and time to the phone, as those of `pupil`. Answers whether it has them. */
  protected abstract storeAnswers(): Promise<boolean>
  /** Takes them from the phone again, once the server has them. */
  protected abstract clearCache(): Promise<boolean>
  /** Sends the answers, best through `uploadAnswers` and `postAnswers`. Answers whether the server has them. */
  protected abstract sendAnswers(): Promise<boolean>

  /** The server has accepted the answers: who else is to hear of it? */
  protected onHandedIn(): void {}

  /** For whoever lists the exercise. Unsure is what is sent back, or was sent without a word of the server. */
  protected tellLists(_isUnsure: boolean): void {}

  /** The answers are in, and the pupil leaves. */
  protected async onSaveAnswerSuccess(): Promise<void> {
    this.closePage()
  }

  /** What others look at, and what the pupil may therefore do on several devices. Null for free practice. */
  protected get shared(): SharedExercise | null {
    return null
  }

  /** Names the exercise in reports. */
  protected get reportKey(): string {
    return this.widget.moduleKey.value
  }

  /** A save or the way out has begun, and nothing else may. */
  protected get isLeaving(): boolean {
    return this.isClosing || this.handIn.isClosed
  }

  /** In seconds, with earlier visits. */
  protected get _wasteTime(): number {
    return this.clock.seconds
  }

  override initState(): void {
    super.initState()
    this.knownSince = loadedAt(this.shared?.place ?? '')
  }

  /** The pupil is at the questions. A screen that has gone meanwhile would write its old answers over newer ones. */
  protected startTimeCount(): void {
    if (!this.isOpen || this.isLeaving) return
    if (!this.otherDevice) this.meetOtherDevice()
    this.clock.start()
  }

  protected stopTimeCount(): void {
    if (!this.clock.isStarted) return
    this.clock.stop()
    void this.updateCache()
  }

  /** Keeps the answers, and the time up to now, on the phone. Answers whether it has them. */
  protected async updateCache(): Promise<boolean> {
    if (!this.keepsAnswers || this.handIn.isAccepted) return false
    const isKept = await this.storeAnswers()
    if (isKept) this.isUnkept = false
    return isKept
  }

  /** After each answer. A pupil whose phone cannot store it hears so, and can try again or go on. */
  protected async keepAnswers(): Promise<boolean> {
    if (!this.keepsAnswers) return false
    while (!(await this.updateCache())) {
      if (this.isUnkept || this.isLeaving || !this.mounted) return false
      // Already now: a pupil who types fast is asked once, not for each letter.
      this.isUnkept = true
      const options = { confirmText: '重试', cancelText: '继续作答' }
      if (!(await this.ask(`${noRoom}。继续作答时请不要中途退出哦~`, options))) return false
      this.isUnkept = false
    }
    if (this.remainingCount < 1) this.lookAround()
    return true
  }

  /** Once the answers of earlier visits are there. */
  private meetOtherDevice() {
    const { shared, knownSince, isUntouched: isNew } = this
    if (shared)
      this.otherDevice = new OtherDevice(this, shared, { pupilId: this.pupil?.id, knownSince, isNew })
  }

  /** Ahead of time, so that nobody waits for what the server has when the answers go out. */
  protected lookAround(): void {
    this.otherDevice?.lookAround()
  }

  /**
   * To be called right before the answers go out. Answers whether they may: what was handed in from another device since
   * they were begun is replaced only when the pupil says so.
   */
  protected async mayReplace(): Promise<boolean> {
    const { otherDevice, sent } = this
    const hasNews =
      otherDevice &&
      (await this.whileLoading(otherDevice.hasHandedIn((text, options) => this.ask(text, options))))
    this.checkLogIn()
    if (hasNews) {
      // Nobody is there to be asked.
      if (!this.isOpen) throw new Error('The pupil has left')
      this.givesWay = !(await this.ask(replaceQuestion.text, replaceQuestion.options))
      otherDevice.noteChoice(null)
    }
    if (this.givesWay) return false
    this.checkLogIn()
    await this.noteMistakes()
    this.checkLogIn()
    otherDevice?.noteChoice(sent?.result ?? null)
    this.rememberSent()
    return true
  }

  /** Without a log-in the answers would be nobody's. */
  private checkLogIn() {
    if (UserData.loggedUserData?.id !== this.pupil?.id) throw new Error('The pupil has logged out')
  }

  /** Whoever shows the exercise asks the server for what has come from the other device, and may show it at once. */
  private giveWay() {
    void this.clearPhone()
    if (this.sent) forgetReceipt(this.sent.place)
    Object.assign(this._pageStatusData, { refreshData: true, isUnsure: true })
    this.tellLists(true)
    this.closePage()
  }

  /** Answers whether the pupil confirms. The time stands still meanwhile. */
  protected async ask(message: string, options: MessageDialogOptions = {}): Promise<boolean> {
    if (!this.isOpen) return false
    return this.whileAway(
      new Promise(resolve =>
        this.showMessageDialog(message, {
          ...options,
          onWillPop: false,
          confirmCallback: () => resolve(true),
          cancelCallback: () => resolve(false),
        }),
      ),
    )
  }

  /** The time stands still until the promise ends: something else than the questions has the pupil's attention. */
  protected async whileAway<T>(promise: Promise<T>): Promise<T> {
    const isAtQuestions = this.clock.isStarted
    this.stopTimeCount()
    try {
      return await promise
    } finally {
      if (isAtQuestions) this.startTimeCount()
    }
  }

  /** For the card that records: from the tap on its button until the reading is kept, or has come to nothing. */
  protected setBusy(isBusy: boolean): void {
    this.isBusy = isBusy
    this.onBusyChanged()
  }

  protected onBusyChanged(): void {
    this.setState()
  }

  /** Answers whether a reading is under way, which the pupil is told. */
  protected checkEvalRunningStatus(): boolean {
    if (this.isBusy) this.toast(this.saving ? '正在保存' : '评测中')
    return this.isBusy
  }

  /**
   * Puts what was read aloud into the object storage, and the answer where `keep` does; it gives null once the answer
   * is safe, else what to tell the pupil. Ends when that is done, or the pupil has given it up.
   */
  protected async keepReading(
    item: OralEvaluatedItemV2,
    keep: (audioUrl: string) => Promise<string | null>,
  ): Promise<void> {
    const save = async () => {
      const upload = await uploadRecording(item, { isOptional: !this.needsRecording })
      if ('problem' in upload) return upload.problem
      if (!this.mounted || this.saving !== item) return null
      item.audioUrl = upload.url
      return keep(upload.url)
    }
    const options = { title: '上传答案失败', confirmText: '重试' }
    let problem: string | null
    do {
      this.saving = item
      problem = await save().catch(error => {
        ReportManager.getInstance().handleGeneralError(this.reportKey, '20900', error)
        return ''
      })
      if (this.saving !== item) return
      this.saving = null
    } while (problem !== null && !this.isLeaving && (await this.ask(problem, options)))
  }

  /** A slow line holds nobody: who does not want to wait loses only what is being saved. */
  private async leaveWhileSaving() {
    const options = { confirmText: '继续等待', cancelText: '退出' }
    if (await this.ask('刚才读的还没有保存好，现在退出会丢失这次的成绩哦~', options)) return
    if (!this.saving) return this._pop()
    this.saving = null
    this.leaveWithoutReading()
  }

  /** What is being saved is given up, and nothing else. */
  protected leaveWithoutReading(): void {
    this.closePage()
  }

  /** The way back, by the button of the screen or by the phone's own. */
  protected _pop(): void {
    if (this.isLeaving) return
    if (this.saving) {
      void this.leaveWhileSaving()
      return
    }
    if (this.checkEvalRunningStatus()) return
    if (this.isUntouched) this.closePage()
    else if (this.remainingCount < 1) void this.saveAnswer()
    else void this._halfwayExit(this.remainingCount)
  }

  protected async _halfwayExit(_remainingCount: number): Promise<void> {
    const loss = !this.isUnkept ? '' : '退出后，本次的作答记录会丢失。'
    if (await this.ask(`${loss}还未完成练习，确定要退出吗？`)) this.closePage()
  }

  /** Whether another visit finds the answers again. */
  protected get isKept(): boolean {
    return this.keepsAnswers && !this.isUnkept
  }

  /** Hands the answers in and leaves. */
  protected async saveAnswer(): Promise<void> {
    if (this.isLeaving) return
    noteUse()
    this.stopTimeCount()
    const isAccepted = await this.handIn.run(this.reportKey, () => this.sendAnswers())
    if (isAccepted === null) return
    if (this.givesWay) return this.giveWay()
    if (isAccepted) this.afterHandIn()
    else this.tellHandIn({ isUnsure: true })
    if (!this.mounted) return
    if (isAccepted) await this.onSaveAnswerSuccess()
    else await this.onSaveAnswerFailed()
  }

  /** The answers are safe: nothing that goes wrong from here on may look like a failure, and nobody waits for it. */
  private afterHandIn() {
    this._pageStatusData.refreshData = true
    void this.clearPhone()
    try {
      this.onHandedIn()
      this.tellHandIn({ isUnsure: this._submittedResult?.isSentBack ?? false })
    } catch (error) {
      ReportManager.getInstance().handleGeneralError(this.reportKey, '20900', error)
    }
  }

  private tellHandIn({ isUnsure }: { isUnsure: boolean }) {
    this._pageStatusData.isUnsure = isUnsure
    noteReceipt(this.sent?.place, { isUnsure })
    this.tellLists(isUnsure)
  }

  /** Answers that the phone cannot clear away are known again at another visit. */
  private async clearPhone() {
    const isCleared = !this.keepsAnswers || (await this.clearCache())
    if (isCleared && this.sent) forgetSent(this.pupil?.id, this.sent.place)
  }

  /** Nobody is kept in a run without a network. Answers wait on the phone; where nothing keeps them they would be lost. */
  protected async onSaveAnswerFailed(): Promise<void> {
    const retry = () => void this.saveAnswer()
    const leave = () => this.closePage()
    if (!this.isKept && this.hasFailed) {
      this.showMessageDialog(...unsavedExit(retry, leave))
      return
    }
    this.hasFailed = true
    if (await this.ask(this.failureText)) retry()
    else if (this.isKept) leave()
    else this.startTimeCount()
  }

  /** Keeps the answers as a document in the object storage. Gives its address, or null. */
  protected async uploadAnswers(info: string): Promise<string | null> {
    const upload = AppAnswerTools.uploadInfo(info, this.reportKey)
    // Half of it is for the server's answer.
    const limit = Math.max(patience, patience / 2 + sendingTime(info))
    const reply = await this.whileLoading(inTime(upload, limit))
    return reply?.error ? null : filledText(reply?.data)
  }

  /** See `sendOnce`. Without `known` nobody can ask the server, and the answers are sent in any case. */
  protected sendOnce<T extends number | string>(
    given: GivenAnswers<T>,
    known: KnownAnswers<T> | null,
    send: () => Promise<boolean>,
  ): Promise<boolean> {
    this.sent = given
    if (!this.otherDevice) this.meetOtherDevice()
    this.lookAround()
    if (!known) return send()
    const ask = () => this.whileLoading(known.ask())
    return sendOnce(this.pupil?.id, given, { ...known, ask }, remember => {
      this.rememberSent = remember
      return send()
    })
  }

  /** Who is still at the exercise sees that it loads, until the promise ends. */
  protected whileLoading<T>(promise: Promise<T>): Promise<T> {
    return this.isInFront ? GlobalLoading.during(promise) : promise
  }

  /** Right before the answers go out, since their receipt may be lost. An error holds them back. */
  protected async noteMistakes(): Promise<void> {}

  /** Fails like a request. Once it is through the server has them, or something newer that stays. */
  protected async postAnswers(request: VLDioRequestTask): Promise<boolean> {
    if (!(await this.mayReplace())) return true
    const { data } = await this.postTask(request, { returnSuccessOnly: true })
    this._submittedResult = HomeworkTaskSubmittedResult.fromJson(data)
    return true
  }

  /** Closes the screen. Who has to do the homework again is told so first. */
  protected closePage(): void {
    if (!this.mounted) return
    this.stopTimeCount()
    this.isClosing = true
    GlobalLoading.dismiss()
    const result = this._submittedResult
    if (!result?.isSentBack) this.leave()
    else
      new HomeworkTaskSubmittedMinFinishRateAlert(result, { onClose: () => this.leave() }).show(this.context)
  }

  protected leave(): void {
    if (!this.mounted) return
    const { navigator, route } = this.context
    if (route) navigator.removePage(route, this._pageStatusData)
  }

  override dispose(): void {
    this.stopTimeCount()
    super.dispose()
  }
}
