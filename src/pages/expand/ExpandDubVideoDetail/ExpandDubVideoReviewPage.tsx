import type { ReactNode } from 'react'
import { EventNotification } from '@/common/events/EventNotification.ts'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { noteReadings } from '@/common/run/noteReadings.ts'
import { type OtherDevice, replaceQuestion } from '@/common/run/OtherDevice.ts'
import { AppAliOSSTools } from '@/common/tools/AppAliOSSTools.ts'
import { loadCode } from '@/common/utils/loadCode.ts'
import { TaskUtils } from '@/common/utils/TaskUtils.ts'
import { VipUtils } from '@/pages/shop/VipUtils.tsx'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import type { MessageDialogOptions } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { BucketPathModel } from '@/plugins/object_storage/BucketPathModel.ts'
import { RevirovIDAviVUDUvizad } from '@/plugins/object_storage/RevirovIDAviVUDUvizad.ts'
import { HomeworkTaskSubmittedResult } from '@/publicModel/HomeworkTaskSubmittedResult.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { changeWorks } from '../changeWorks.ts'
import { dubDestinations, placesOfWorks } from '../dubDestinations.ts'
import { documentVersion, dubDocument, fullScore, submittedScore } from '../dubDocument.ts'
import { findSavedWork, isDubAccepted, videoPracticeType } from '../findSentDub.ts'
import { makerOf } from '../makerOf.ts'
import { ExpandDubHomeworkAnswerModel } from '../models/ExpandDubHomeworkAnswerModel.ts'
import { ExpandDubWorksModel } from '../models/ExpandDubWorksModel.ts'
import { sentenceReport } from '../sentenceReport.ts'
import { DubReviewPage, DubReviewState, type MadeDub } from '../video/DubReviewState.ts'
import { DubSummary } from '../video/DubSummary.tsx'
import { FilmPage } from '../video/FilmPage.tsx'
import { copyDub } from './copyDub.ts'
import type { DubDraft } from './DubDraft.ts'
import { ExpandDubHomeworkAnswerDetailPage } from './ExpandDubHomeworkAnswerDetailPage.tsx'
import styles from './ExpandDubVideoReviewPage.module.css'
import { ExpandDubVideoReviewSentenceDetailPage } from './ExpandDubVideoReviewSentenceDetailPage.tsx'

interface ReviewOptions {
  locked: boolean
  /** Null in practice. */
  task: TaskBadDetailsData | null
  /** In seconds. */
  wasteTime: number
  /** Goes once the dub is handed in. */
  draft: DubDraft
  /** From which homework may have been handed in since the dub was begun. */
  otherDevice?: OtherDevice | null
}

/** A finished dub, to be saved as a work or handed in as homework. */
export class ExpandDubVideoReviewPage extends DubReviewPage {
  constructor(
    moduleKey: ModuleKey,
    dub: MadeDub,
    readonly options: ReviewOptions,
  ) {
    super(moduleKey, dub)
  }

  override createState() {
    return new _ExpandDubVideoReviewPageState()
  }
}

class _ExpandDubVideoReviewPageState extends DubReviewState<ExpandDubVideoReviewPage> {
  private work: ExpandDubWorksModel | null = null
  private answer: ExpandDubHomeworkAnswerModel | null = null
  private submittedResult: HomeworkTaskSubmittedResult | null = null
  /** The pupil stays with what has come from another device. */
  private givesWay = false

  private async saveWork(publish: boolean) {
    if (!(await this.submit(() => this._submitAnswer(publish))) || !this.mounted) return
    const { work } = this
    const { moduleKey, dub, options } = this.widget
    const isPublished = (work?.publish ?? Number(publish)) === 1
    const open = isPublished ? dubDestinations.publishedWork : dubDestinations.unpublishedWork
    const load = work && open({ moduleKey, work, locked: options.locked })
    const screen = load && (await loadCode(load))
    if (screen) this.vlPushAndRemoveUntil(screen.vlPushedRoute, placesOfWorks)
    else {
      this.toast('保存成功')
      this.vlPop({ pageNames: ['ExpandDubVideoRecordingPage'], inluded: true })
    }
    if (!isPublished) return
    const news = { worksId: work?.id ?? null, materialId: dub.materialModel.materialId }
    new EventNotification('DubVideo.PublishedWorks', news).fireEvent()
  }

  private async _submitAnswer(publish: boolean): Promise<boolean> {
    const { dub, options } = this.widget
    const pupil = UserData.loggedUserData
    if (!pupil) return this.refuse('缺少用户信息!')
    const text = dubDocument(dub)
    if (!text) return this.refuse('分句作答数据异常')
    const sent = await options.draft.sent()
    this.work = sent && (await findSavedWork(this, sent.infoUrl))
    if (this.work) {
      await this.publishAsWanted(this.work, publish)
      return this.onAccepted(text)
    }

    await RevirovIDAviVUDUvizad.shared.isInitedAndRefresh
    const bucket = AppAliOSSTools.bucketPathOfDubWorksAnswerInfo
    const infoUrl = await this.uploadDocument(text, ModuleKey.dubPracticeNew, bucket)
    if (!infoUrl || !this.mounted) return false
    const maker = makerOf(pupil)
    const data = {
      studentId: pupil.id,
      studentName: maker.name,
      headPhotoUrl: maker.head,
      materialId: dub.materialModel.materialId,
      score: submittedScore(dub.questionItems.averageScore),
      totalScore: fullScore,
      info: null,
      infoUrl,
      infoVersion: documentVersion,
      publish: publish ? 1 : 0,
    }
    const reply = await this.send('/apiv2/student/dubWorks/add', data)
    if (!reply) return false
    this.work = ExpandDubWorksModel.fromJson(reply.data)
    return this.onAccepted(JSON.stringify(data) + text)
  }

  /** It was saved before the pupil has thought better of who sees it. */
  private async publishAsWanted(work: ExpandDubWorksModel, publish: boolean) {
    if (publish && work.publish !== 1) {
      await changeWorks(this, 'batchPublish', [work])
      work.publish = 1
    } else if (!publish && work.publish === 1)
      this.toast('作品刚才已经保存并发布了，不想公开可以在“我的作品”里删除哦~')
  }

  private async handInHomework(task: TaskBadDetailsData, saveWorks: boolean) {
    const submit = async () => {
      if (await this.mayReplace()) return GlobalLoading.during(this._submitHomeworkAnswer(task, saveWorks))
      return this.onAccepted('', task.id)
    }
    if (!(await this.submit(submit)) || !this.mounted) return
    const { materialModel } = this.widget.dub
    // A dub below the teacher's rate is to be done again.
    const isSentBack = this.submittedResult?.isSentBack ?? false
    const page = new ExpandDubHomeworkAnswerDetailPage(isSentBack ? task : task.handedIn(), {
      materialModel,
      answerModel: this.answer,
      submittedResult: this.submittedResult,
      locked: this.widget.options.locked,
      answerPublic: TaskUtils.answerPublic(task),
    })
    this.vlPushAndRemoveUntil(page.vlPushedRoute, ['TaskBagDetailsPage'])
    const data = { materialId: materialModel.materialId }
    new FinishHomeworkTask({ taskItem: task, isUnsure: isSentBack || this.givesWay, data }).fireEvent()
  }

  private async mayReplace(): Promise<boolean> {
    const { otherDevice } = this.widget.options
    otherDevice?.lookAround()
    const ask = (text: string, options: MessageDialogOptions) =>
      new Promise<boolean>(resolve =>
        this.showMessageDialog(text, {
          ...options,
          onWillPop: false,
          confirmCallback: () => resolve(true),
          cancelCallback: () => resolve(false),
        }),
      )
    if (!(await otherDevice?.hasHandedIn(ask))) return true
    // It would lie over the question.
    GlobalLoading.dismiss()
    this.givesWay = !(await ask(replaceQuestion.text, replaceQuestion.options))
    otherDevice?.noteChoice(null)
    return !this.givesWay
  }

  private async _submitHomeworkAnswer(task: TaskBadDetailsData, saveWorks: boolean): Promise<boolean> {
    const { dub, options } = this.widget
    const pupil = UserData.loggedUserData
    if (!pupil) return this.refuse('缺少用户信息!')
    await RevirovIDAviVUDUvizad.shared.isInitedAndRefresh
    const {
      bucketPathOfDubHomeworkAnswerInfo: answers,
      bucketPathOfDubHomeworkMedia: from,
      bucketPathOfDubWorksAnswerInfo: works,
      bucketPathOfDubWorksMedia: to,
    } = AppAliOSSTools
    if (!answers || !from || !works || !to) return this.refuse('文件上传配置异常，请重试!')
    const text = dubDocument(dub)
    if (!text) return this.refuse('分句作答数据异常')
    const grade = { score: submittedScore(dub.questionItems.averageScore), totalScore: fullScore }
    const sent = await options.draft.sent()
    if (sent && (await isDubAccepted(this, sent, { task }))) {
      // The teacher may take it only once, so it does not go again with a work.
      if (saveWorks && !sent.workUrl) this.toast('作业刚才已经提交成功，这次没有另存作品哦~')
      if (!saveWorks && sent.workUrl) this.toast('作业刚才已经提交成功，作品也一起保存了哦~')
      this.answer = new ExpandDubHomeworkAnswerModel(sent.infoUrl, grade)
      return this.onAccepted(text, task.id)
    }

    const infoUrl = await this.uploadDocument(text, ModuleKey.dubHomeworkNew, answers)
    if (!infoUrl) return false
    const dubWorksInfoUrl = saveWorks ? await this.uploadWork(text, { from, to, documents: works }) : null
    if (saveWorks && !dubWorksInfoUrl) return false
    // Without a log-in the dub would be nobody's.
    if (!this.mounted || UserData.loggedUserData?.id !== pupil.id) return false
    const data = {
      studentId: pupil.id,
      itemId: task.id,
      classId: pupil.clazzId,
      ...grade,
      videoPracticeType,
      videoId: dub.materialModel.materialId,
      infoUrl,
      infoVersion: documentVersion,
      wasteTime: options.wasteTime,
      saveWorksFlag: saveWorks,
      dubWorksInfoUrl,
    }
    options.otherDevice?.noteChoice(infoUrl)
    this.noteMistakes(task)
    const reply = await this.send('/apiv2/student/homework/saveVideoAnswer', data)
    if (!reply) return false
    this.answer = new ExpandDubHomeworkAnswerModel(infoUrl, grade)
    this.submittedResult = HomeworkTaskSubmittedResult.fromJson(reply.data)
    return this.onAccepted(JSON.stringify(data) + text, task.id)
  }

  /** Puts a copy with sounds of its own among the works. Null when the pupil has been told why it can't be had. */
  private async uploadWork(
    text: string,
    { documents, ...folders }: Record<'from' | 'to' | 'documents', BucketPathModel>,
  ): Promise<string | null> {
    const { mergedAudioUrl, questionItems } = this.widget.dub
    const copy = await copyDub(text, mergedAudioUrl, questionItems, folders)
    if ('failure' in copy) {
      this.addressIn(copy.failure)
      return null
    }
    if (!copy.isWhole) {
      this.printLog('分句录音音频缺失')
      this._reportOtherError('分句录音音频缺失')
    }
    return this.uploadDocument(copy.text, ModuleKey.dubHomeworkNew, documents)
  }

  /** Null when the server refuses the dub. Without an answer it stays open whether the server has it. */
  private async send(path: string, data: { infoUrl: string; dubWorksInfoUrl?: string | null }) {
    const { draft } = this.widget.options
    await draft.markSent(data.infoUrl, data.dubWorksInfoUrl)
    const reply = await this.postTask(new VLDioRequestTask({ path, data, showLoading: false }))
    if (reply.isSuccess) return reply
    draft.forgetSent()
    this.refuse('提交作答数据异常', reply)
    return null
  }

  /** Before the dub goes out, since its receipt may be lost. */
  private noteMistakes(task: TaskBadDetailsData) {
    const readings = this.widget.dub.questionItems.items.map(({ oralEvaluateTask }) => {
      const { details, statics } = sentenceReport(oralEvaluateTask?.statusData.lastEvaluatedItem) ?? {}
      return { words: details ?? [], phones: statics ?? [] }
    })
    const { id: itemId, category, finished: redo } = task
    void noteReadings({ itemId, courseTask: null, category, redo }, readings)
  }

  /** Nobody waits for what follows, and no fault in it makes the pupil hand in the dub again. */
  private onAccepted(used: string, itemId: string | null = null): true {
    const { dub, options } = this.widget
    options.draft.clear()
    void dub.materialModel.ossURLsItemReport(url => used.includes(url), itemId)
    dub.questionItems.clearLastScore()
    return true
  }

  private readonly leave = () => {
    if (this._submitting) return
    this.showMessageDialog('作品还没有提交，是否确定退出？', { confirmCallback: () => this.vlPop() })
  }

  private readonly openDetails = () => {
    this.printLog('查看详情')
    const { moduleKey, dub } = this.widget
    const speaker = { headPhotoUrl: UserData.loggedUserData?.head, isSelf: true }
    const { materialModel, videoItem } = dub
    void new ExpandDubVideoReviewSentenceDetailPage(moduleKey, materialModel, videoItem, speaker).beingPush(
      this.context,
    )
  }

  override widgetOfContent(): ReactNode {
    const { task } = this.widget.options
    const pupil = UserData.loggedUserData
    const isLocked = task !== null && pupil?.isExpired === true
    return (
      <DubSummary
        pupil={makerOf(pupil)}
        title={this.widget.dub.materialModel.title}
        scores={this.scores}
        lock={isLocked && VipUtils.lock(this.context, pupil.lastVoucher)}
        onTapDetails={this.openDetails}
      />
    )
  }

  private _footerWidget(): ReactNode {
    const { task } = this.widget.options
    const [main, other] = task ? ['提交作业', '提交作业并保存作品'] : ['保存作品并发布', '仅保存作品']
    const finish = (isMain: boolean) =>
      void (task ? this.handInHomework(task, !isMain) : this.saveWork(isMain))
    return (
      <footer className={styles.footer}>
        <button type="button" className={styles.main} onClick={() => finish(true)}>
          <img src="assets/images/expand/icon_纸飞机_white.png" alt="" />
          {main}
        </button>
        <button type="button" className={styles.other} onClick={() => finish(false)}>
          <img src="assets/images/public/icon_保存_black.png" alt="" />
          {other}
        </button>
      </footer>
    )
  }

  override build(): ReactNode {
    const ask = () => {
      this.leave()
      return false
    }
    return (
      <VLWillPopScope onWillPop={ask}>
        <FilmPage
          film={this._playerWidget?.toElement()}
          onBack={this._isPlaying ? null : this.leave}
          footer={this._footerWidget()}
        >
          <div className={styles.content}>{this.widgetOfContent()}</div>
        </FilmPage>
      </VLWillPopScope>
    )
  }
}
