import type { ReactNode } from 'react'
import { skip } from 'rxjs'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { OralEvaluatedQuestionItemsV2 } from '@/common/evaluate/OralEvaluatedQuestionItemsV2.ts'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { noRoom } from '@/common/run/ExerciseRunState.ts'
import { latestItem } from '@/common/run/itemRequests.ts'
import { OtherDevice } from '@/common/run/OtherDevice.ts'
import { loadedAt } from '@/common/run/presence.ts'
import { inTime } from '@/common/utils/inTime.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import type { LipSync } from '@/common/widgets/video/LipSync.ts'
import type { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import { OralType } from '@/plugins/evaluate/OralType.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'
import { CentredSpinner } from '@/toolkit/CentredSpinner.tsx'
import { dubDestinations } from '../dubDestinations.ts'
import { isDubAccepted, requestHomeworkAnswer } from '../findSentDub.ts'
import type { ExpandDubVideoMaterialModel } from '../models/ExpandDubVideoMaterialModel.ts'
import { bucketOfTakes } from '../uploadTake.ts'
import { FilmPage } from '../video/FilmPage.tsx'
import { DubDraft } from './DubDraft.ts'
import styles from './ExpandDubVideoRecordingPage.module.css'
import { download, type Merged, mergeDub } from './mergeDub.ts'
import { DubCardsState } from './widgets/DubCardsState.tsx'
import type { ExpandDubVideoRecordingPage_ClipModel as ClipModel } from './widgets/ExpandDubVideoRecordingPage_ClipModel.ts'
import { ExpandDubVideoRecordingPage_ClipWidget as ClipWidget } from './widgets/ExpandDubVideoRecordingPage_ClipWidget.tsx'

interface DubPurpose {
  /** The pupil may not dub the material again. */
  locked?: boolean
  /** The homework for which it is dubbed. */
  task?: TaskBadDetailsData | null
  /** The contest for which it is dubbed. */
  eventTask?: EventsTaskModel | null
}

/** A film that a pupil dubs sentence by sentence. */
export class ExpandDubVideoRecordingPage extends AppWidget {
  /** Its sentences carry the pupil's takes. */
  readonly materialModel: ExpandDubVideoMaterialModel
  readonly locked: boolean
  readonly task: TaskBadDetailsData | null
  readonly eventTask: EventsTaskModel | null

  constructor(
    moduleKey: ModuleKey,
    materialModel: ExpandDubVideoMaterialModel,
    readonly videoItem: VLPlayVideoItem,
    { locked = false, task = null, eventTask = null }: DubPurpose = {},
  ) {
    super({ moduleKey })
    // Takes of another visit may have been handed in since: only the phone knows those that still count.
    this.materialModel = materialModel.copyWith()
    this.locked = locked
    this.task = task
    this.eventTask = eventTask
  }

  override createState() {
    return new _ExpandDubVideoRecordingPageState(this)
  }
}

const closeDelay = 250
const releaseDelay = 600
/** A bad line does not keep the pupil from the takes. */
const patience = 5000
const loadDelay = 200
/** The phone may have been too busy to give the takes. It is asked again after twice the time each time. */
const secondLoadDelay = 1000

class _ExpandDubVideoRecordingPageState extends DubCardsState<ExpandDubVideoRecordingPage> {
  protected override readonly pageName = PageName.practiceDub
  private readonly items: OralEvaluatedQuestionItemsV2<ClipModel['sentence']>
  private readonly draft: DubDraft
  /** The time of what the pupil knew of the homework when opening it. */
  private knownSince = 0
  private otherDevice: OtherDevice | null = null
  /** The background track comes while the pupil records, and holds up no preview. */
  private track: Promise<string | null> | null = null
  private isEngineReady = false
  private isMerging = false
  /** The dub of the takes as they are, which a pupil who has stopped waiting for it finds again. */
  private merging: Promise<Merged> | null = null
  private stopWaiting = () => {}
  private isLeaving = false
  /** The phone cannot store the takes, which the pupil knows. */
  private isUnkept = false
  /** Why the last take is not in the storage, which the pupil knows. */
  private uploadProblem: string | null = null

  constructor({ materialModel, task, eventTask }: ExpandDubVideoRecordingPage) {
    super()
    this.items = new OralEvaluatedQuestionItemsV2(materialModel.sentences ?? [])
    const purpose = { homeworkItemId: task?.id ?? null, eventId: eventTask?.id ?? null }
    this.draft = new DubDraft(materialModel, purpose)
  }

  override initState(): void {
    const { moduleKey, materialModel, task } = this.widget
    this.knownSince = loadedAt(task?.id ?? '')
    void this.checkOralEvaluateInitStatusV2(OralType.sentence, moduleKey, ready =>
      this.setState(() => {
        this.isEngineReady = ready
      }),
    )
    this.makeClips(materialModel.sentences, {
      action: 'playAudio',
      isHomework: task !== null,
      onNewTake: () => void this._takeIsNew(),
      onOralEvaluated: (model, take) => void this._oralEvaluated(model, take),
      onUploaded: problem => this._uploaded(problem),
      onOralEvaluateFailed: (_model, text) => this._oralEvaluateFailed(text),
    })
    this.openFilm()
    this.track = download(materialModel.backgroundAudioUrl)
    this.bindingFirstFrame(() => this.later(loadDelay, () => void this._loadLastAnswer()))
    this.followTime(this.draft)
    super.initState()
  }

  private openFilm() {
    const item = this.widget.videoItem.copy({ allowFullScreen: false, bottomProgress: false })
    this.showFilmOfCards(item, { showControls: false })
  }

  /** The time stands still while the app is hidden, and is kept then, since it may be closed. */
  private followTime({ timer }: DubDraft) {
    void timer.resumeTotalTime()
    timer.startTimer()
    const changes = AppLifecycle.changes.pipe(skip(1)).subscribe(state => {
      this.printLog(`AppLifecycleState: ${state}`)
      if (!timer.isCounting) return
      if (state === 'resumed') timer.startTimer()
      else {
        timer.stopTimer({ endTimer: false })
        void timer.cacheTimer()
      }
    })
    this.vlAddStreamSubscription('lifecycle', changes)
  }

  /** What was recorded in the meantime is newer than what the phone has kept. */
  private async _loadLastAnswer(nextDelay = secondLoadDelay) {
    const { draft } = this
    const report = (error: unknown) => this.report('21000', error)
    try {
      const results = (await this.isHandedIn(draft)) ? null : await draft.load(report)
      if (this.mounted) this.restore(results ?? {})
    } catch (error) {
      if (nextDelay === secondLoadDelay) report(error)
      this.later(nextDelay, async () => {
        await this._loadLastAnswer(nextDelay * 2)
        // What has been recorded meanwhile.
        void draft.save(this.items)
      })
    }
  }

  private restore(results: JsonMap) {
    const open = this.clips.filter(
      ({ status, lastEvaluatedItem, isSaving }) => !lastEvaluatedItem && !isSaving && status !== 'Recording',
    )
    new OralEvaluatedQuestionItemsV2(open.map(({ sentence }) => sentence)).setLastScore(results)
    this.meetOtherDevice()
    this.setState()
  }

  /** Once the takes of earlier visits are there. */
  private meetOtherDevice() {
    const { task: item } = this.widget
    if (!item) return
    const ask = async () => (await requestHomeworkAnswer(this, item.id))?.infoUrl ?? null
    const { knownSince, recordedCount } = this
    const options = { pupilId: UserData.loggedUserData?.id, knownSince, isNew: recordedCount === 0 }
    const exercise = { place: item.id ?? '', known: { earlier: null, ask }, item }
    this.otherDevice ??= new OtherDevice(this, exercise, options)
  }

  /** The app or the network ended before the server's answer came: then the dub is done, and this is a new one. */
  private async isHandedIn(draft: DubDraft): Promise<boolean> {
    const sent = await draft.sent()
    if (!sent) return false
    const question = isDubAccepted(this, sent, this.widget)
    const isAccepted = await inTime(question, patience).catch(() => false)
    if (!isAccepted) return false
    const isSentBack = (await inTime(this.isSentBack(), patience).catch(() => null)) ?? false
    this.tellLists({ isUnsure: isSentBack })
    const isOnlyAttempt = !isSentBack && this.widget.task?.handedIn().canRedo === false
    // Whoever has left hears of it at the next visit.
    if (isOnlyAttempt && !this.mounted) return true
    this.leaveFilesToSent()
    draft.clear()
    if (isOnlyAttempt) {
      this.toast('上次的配音已经提交成功，当前作业不允许重复作答哦~')
      this.vlPop({ pageNames: ['TaskBagDetailsPage'] })
      return true
    }
    if (this.mounted) this.toast('上次的配音已经上传成功，现在是新的配音哦~')
    // What has been recorded meanwhile.
    void draft.save(this.items)
    return true
  }

  /** The server has the dub, and still the homework is to be done. */
  private async isSentBack(): Promise<boolean> {
    const { task } = this.widget
    return task !== null && !(await latestItem(this, task)).finished
  }

  /** Homework of which the server has not said a word may be done: its bag asks. */
  private tellLists({ isUnsure = false } = {}) {
    const { task } = this.widget
    if (task) new FinishHomeworkTask({ taskItem: task, isUnsure }).fireEvent()
  }

  /** They must not be cleaned away after the next dub. */
  private leaveFilesToSent() {
    const { materialModel, task, eventTask } = this.widget
    void materialModel.ossURLsItemReport(() => true, task?.id ?? eventTask?.id)
  }

  private report(code: string, error: unknown) {
    ReportManager.getInstance().handleGeneralError(this.widget.moduleKey.value, code, error)
  }

  private get recordedCount(): number {
    return this.clips.filter(({ lastEvaluatedItem }) => lastEvaluatedItem !== null).length
  }

  private get isComplete(): boolean {
    return this.clips.length > 0 && this.recordedCount === this.clips.length
  }

  protected override _beActive(model: ClipModel): void {
    if (!this.isMerging) super._beActive(model)
  }

  /** A new take makes it another dub than the one that may have been handed in. */
  private async _takeIsNew() {
    this.merging = null
    if (await this.draft.sent()) this.leaveFilesToSent()
    this.draft.forgetSent()
  }

  private async _oralEvaluated(model: ClipModel, take: ClipModel['newestTake']) {
    if (!this.mounted || this.isLeaving) return
    const { sentence } = model
    const { materialModel, task, eventTask } = this.widget
    void sentence.saveAnswerDataOnDataBse(sentence.answerKey)
    const url = take?.audioUrl
    if (VLString.isNotEmpty(url)) materialModel.ossURLsItemAdd([url], task?.id ?? eventTask?.id)
    this.noteStored(await this.draft.save(this.items))
    model.isStoring = false
    this.setState()
  }

  private noteStored(isStored: boolean) {
    const isNew = !isStored && !this.isUnkept
    this.isUnkept = !isStored
    if (isNew) this.showMessageDialogSingle(`${noRoom}。继续配音时请不要中途退出哦~`)
  }

  /** Without a network the pupil can go on, and is not told so after each sentence. The preview tries again. */
  private _uploaded(problem: string | null) {
    const isKnown = problem === this.uploadProblem
    this.uploadProblem = problem
    if (!problem || isKnown) return
    this.showMessageDialogSingle(this.isUnkept ? problem : `${problem}\n录音已经在手机里了，可以继续配音哦~`)
  }

  private _oralEvaluateFailed(text: string) {
    this.report('96000', text)
    this.setState()
  }

  /** Which the pupil is told. */
  private isTakeRunning(): boolean {
    const { isEvaluating, isStarting } = FlutterEvaluatePluginV2.shared
    if (isEvaluating || isStarting) this.toast('评测中')
    else if (this.clips.some(({ isSaving }) => isSaving)) this.toast('正在保存')
    else return false
    return true
  }

  /** Merges the takes, and shows the film with the pupil's voice in it. */
  private async _reviewDubed() {
    if (this.isMerging || this.isTakeRunning()) return
    this.printLog('预览配音')
    if (!this.isComplete) {
      this.toast('请完成全部练习哦~')
      this.openFirstMissing()
      return
    }
    this.isMerging = true
    this.showLoadingOfMerging()
    const { timer } = this.draft
    const wasteTime = Math.trunc(timer.stopTimer() / 1000)
    this.merging ??= this.merge()
    const tired = new Promise<Merged>(resolve => {
      this.stopWaiting = () => resolve({ toast: '已停止合成，你的录音都还在哦~' })
    })
    const merged = await Promise.race([this.merging, tired])
    this.removeOverlayEntry()
    this.isMerging = false
    if (!this.mounted) return
    if ('url' in merged) {
      await this.openReview(merged.url, wasteTime)
      return
    }
    timer.startTimer()
    if ('toast' in merged) this.toast(merged.toast)
    else this.showMessageDialog(merged.dialog)
    this.openFirstMissing('sentence' in merged ? merged.sentence : null)
    this.setState()
  }

  private async merge(): Promise<Merged> {
    const { materialModel, task } = this.widget
    const bucket = await bucketOfTakes(task !== null)
    const merged: Merged = bucket
      ? await mergeDub(materialModel, bucket, this.track).catch((error: unknown) => {
          this.report('20900', error)
          return { dialog: '提交失败' }
        })
      : { toast: '文件上传配置异常，请重试' }
    if (!('url' in merged)) this.merging = null
    return merged
  }

  /** The sentence that the pupil has to read, or to read again. */
  private openFirstMissing(sought: ClipModel['sentence'] | null = null) {
    const missing = this.clips.find(({ sentence, lastEvaluatedItem }) =>
      sought ? sentence === sought : lastEvaluatedItem === null,
    )
    if (missing) this._beActive(missing)
  }

  private showLoadingOfMerging() {
    this.showLoading(
      <div className={styles.merging} role="progressbar" aria-label="配音合成中">
        <div>
          <img src="assets/images/expand/gif_Dub_basketball.gif" alt="" />
          配音合成中，请稍后
          <button type="button" onClick={() => this.stopWaiting()}>
            取消
          </button>
        </div>
      </div>,
    )
  }

  private async openReview(mergedAudioUrl: string, wasteTime: number) {
    const { moduleKey, materialModel, locked, task, eventTask } = this.widget
    const videoItem = this.widget.videoItem.copy({ allowFullScreen: true, bottomProgress: true })
    const dub = { materialModel, videoItem, mergedAudioUrl, questionItems: this.items }
    const { draft, otherDevice } = this
    // Phones have few players for films. It goes as soon as the next page hides it.
    this.later(releaseDelay, () => this._releasePlayerBeforeReview())
    const review = eventTask
      ? dubDestinations.eventReview({ moduleKey, eventTask, dub, draft })
      : async () => {
          const { ExpandDubVideoReviewPage } = await import('./ExpandDubVideoReviewPage.tsx')
          return new ExpandDubVideoReviewPage(moduleKey, dub, { locked, task, wasteTime, draft, otherDevice })
        }
    await openScreen(this.context, review)
    if (this.mounted && !draft.timer.isCounting) draft.timer.startTimer()
  }

  private _releasePlayerBeforeReview() {
    if (this.context.route?.isCurrent === false) this.setState(() => this.releaseFilm())
  }

  private readonly _backPressed = () => {
    if (this.isLeaving) return
    if (this.isMerging) return this.stopWaiting()
    if (this.isTakeRunning()) return
    if (this.recordedCount === 0) return this.vlPop()
    const outlook = this.isUnkept ? '本次的作答记录会丢失。' : '可自动保存现有学习进度。'
    const message = `你还没有完成全部练习哦~是否确定退出？退出后，${outlook}`
    this.showMessageDialog(message, { confirmButtonStyle: 'warning', confirmCallback: () => this.leave() })
  }

  private leave() {
    if (this.isLeaving || !this.mounted) return
    this.isLeaving = true
    void this.draft.save(this.items)
    void this.draft.sent().then(sent => sent && this.tellLists({ isUnsure: true }))
    this.draft.timer.stopTimer()
    void this.draft.timer.cacheTimer()
    this.later(closeDelay, () => this.vlPop())
  }

  override didAppear(isPush: boolean): void {
    super.didAppear(isPush)
    if (isPush) return
    if (!this._playerController && !this._videoError) this.openFilm()
    if (!this.draft.timer.isCounting) this.draft.timer.startTimer()
  }

  override build(): ReactNode {
    const leave = () => {
      this._backPressed()
      return false
    }
    return (
      <VLWillPopScope onWillPop={leave}>
        <FilmPage film={this._playerWidget?.toElement()} onBack={this._backPressed}>
          {this.isEngineReady ? this.widgetOfContent() : <CentredSpinner />}
        </FilmPage>
      </VLWillPopScope>
    )
  }

  protected override cardOf(model: ClipModel, lips: LipSync): ClipWidget {
    return new ClipWidget(this.widget.moduleKey, model, lips)
  }

  protected override widgetOfEnd(): ReactNode {
    return <div className={styles.end}>{this._bottomBtn()}</div>
  }

  private _bottomBtn(): ReactNode {
    return (
      <button
        type="button"
        className={`${styles.preview} ${this.isComplete ? '' : styles.incomplete}`}
        onClick={() => void this._reviewDubed()}
      >
        预览({this.recordedCount}/{this.clips.length})
      </button>
    )
  }
}
