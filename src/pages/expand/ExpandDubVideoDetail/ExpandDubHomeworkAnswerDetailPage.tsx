import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { H5URL } from '@/common/config/H5URL.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { latestItem } from '@/common/run/itemRequests.ts'
import { withReceipt } from '@/common/run/receipts.ts'
import { redoWarning } from '@/common/run/redoWarning.ts'
import { DateUtil } from '@/common/utils/data/DateUtil.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { HomeworkTaskSubmittedMinFinishRateAlert } from '@/common/widgets/HomeworkTaskSubmittedMinFinishRateAlert.tsx'
import { LoadedPart } from '@/common/widgets/LoadedPart.ts'
import { PageErrorView } from '@/common/widgets/PageErrorView.tsx'
import { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { HomeworkItemUpdatedEventNotification } from '@/pages/home/task/HomeworkItemUpdatedEventNotification.ts'
import { ReportChannel } from '@/pages/public/ReportChannel.ts'
import { VipUtils } from '@/pages/shop/VipUtils.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { HomeworkTaskSubmittedResult } from '@/publicModel/HomeworkTaskSubmittedResult.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { dubDestinations } from '../dubDestinations.ts'
import { type DubScores, dubScoresOf } from '../dubScores.ts'
import { requestHomeworkAnswer, videoPracticeType } from '../findSentDub.ts'
import { makerOf } from '../makerOf.ts'
import type { ExpandDubHomeworkAnswerModel } from '../models/ExpandDubHomeworkAnswerModel.ts'
import type { ExpandDubVideoMaterialModel } from '../models/ExpandDubVideoMaterialModel.ts'
import { requestMaterial } from '../requestMaterial.ts'
import { DubbedFilmState } from '../video/DubbedFilmState.ts'
import { DubSummary } from '../video/DubSummary.tsx'
import { FilmPage } from '../video/FilmPage.tsx'
import styles from './ExpandDubHomeworkAnswerDetailPage.module.css'
import { ExpandDubVideoReviewSentenceDetailPage } from './ExpandDubVideoReviewSentenceDetailPage.tsx'

interface AnswerOptions {
  /** The pupil may see how it was marked. */
  answerPublic: boolean
  /** The pupil may not dub the material again. */
  locked?: boolean
  /** As it was dubbed a moment ago, for when the server does not give it. */
  materialModel?: ExpandDubVideoMaterialModel | null
  /** What was handed in a moment ago. */
  answerModel?: ExpandDubHomeworkAnswerModel | null
  submittedResult?: HomeworkTaskSubmittedResult | null
}

/** A dub that was handed in as homework. */
export class ExpandDubHomeworkAnswerDetailPage extends AppWidget {
  constructor(
    readonly task: TaskBadDetailsData,
    readonly options: AnswerOptions,
  ) {
    super({ moduleKey: ModuleKey.dubHomeworkNew })
  }

  override createState() {
    return new _ExpandDubHomeworkAnswerDetailPageState()
  }
}

const alertDelay = 250

class _ExpandDubHomeworkAnswerDetailPageState extends DubbedFilmState<ExpandDubHomeworkAnswerDetailPage> {
  protected override readonly pageName = PageName.homeworkDub
  private updatedTask: TaskBadDetailsData | null = null
  private answer: ExpandDubHomeworkAnswerModel | null = null
  private material: ExpandDubVideoMaterialModel | null = null
  private videoItem: VLPlayVideoItem | null = null
  private scores: DubScores | null = null
  private readonly _part = new LoadedPart(this, () => this._requestData())

  private get task(): TaskBadDetailsData {
    return this.updatedTask ?? this.widget.task
  }

  override initState(): void {
    super.initState()
    const { answerModel, submittedResult } = this.widget.options
    this.answer = answerModel ?? null
    vlAddEventBusListen(this, HomeworkItemUpdatedEventNotification, 'task', ({ taskItem }) => {
      if (taskItem.id !== this.widget.task.id) return
      this.setState(() => {
        this.updatedTask = taskItem
      })
    })
    this.bindingFirstFrame(() => void this._part.load())
    if (!submittedResult?.isSentBack) return
    const { context } = this
    setTimeout(() => new HomeworkTaskSubmittedMinFinishRateAlert(submittedResult).show(context), alertDelay)
  }

  private async _requestData() {
    this.showLoading()
    this.isDubAwaited = true
    try {
      await this._innerRequestData()
      return () => {}
    } catch (error) {
      VLLog.traceStacks(String(error), (error instanceof Error && error.stack) || '')
      throw error
    } finally {
      this.isDubAwaited = false
      this.removeOverlayEntry()
    }
  }

  /** What an earlier load has brought stays. */
  private async _innerRequestData() {
    const material = this.material ?? (await this._requestVideoMaterialDetail())
    if (!this.videoItem) {
      // The download has a page of its own.
      this.removeOverlayEntry()
      const path = await this.fetchFilm(material.videoUrl)
      if (!path || !this.mounted) return
      this.videoItem = new VLPlayVideoItem(path, 'file', { allowFullScreen: false })
      this.showLoading()
    }
    if (!this._playerController) this.showDubbedFilm(this.videoItem)
    if (this.scores) return
    const answer = await this._requestAnswerDetail()
    await this.loadAnswerData(material, answer)
  }

  private async _requestVideoMaterialDetail(): Promise<ExpandDubVideoMaterialModel> {
    const { paperGroupId } = this.task
    if (!VLString.isNotEmpty(paperGroupId)) {
      this.toast('数据异常，缺少materialId')
      throw new Error('数据异常，缺少materialId')
    }
    const known = this.widget.options.materialModel
    this.material = await requestMaterial(this, paperGroupId, { showLoading: false }).catch(error => {
      if (known) return null
      throw error
    })
    this.material ??= known?.copyWith() ?? null
    if (!this.material) throw new Error('获取Material数据异常')
    return this.material
  }

  private async _requestAnswerDetail(): Promise<ExpandDubHomeworkAnswerModel> {
    if (this.answer) return this.answer
    if (!VLString.isNotEmpty(UserData.loggedUserData?.id)) throw new Error('当前账号已退出，请重新登录')
    this.answer = await requestHomeworkAnswer(this, this.task.id)
    if (!this.answer) throw new Error('获取做题数据异常')
    return this.answer
  }

  private async loadAnswerData(material: ExpandDubVideoMaterialModel, answer: ExpandDubHomeworkAnswerModel) {
    const document = await answer.loadAnswerData(UserData.loggedUserData?.id ?? null)
    const sentences = await material.loadAnswerData(document)
    if (!document || !sentences) throw new Error('获取做题数据异常')
    this.setDub(document.audioURL)
    this.scores = dubScoresOf(sentences)
  }

  private readonly openDetails = () => {
    this.printLog('查看详情')
    const { material, videoItem } = this
    if (!material || !videoItem) return this.toast('配音视频数据异常')
    const speaker = { headPhotoUrl: UserData.loggedUserData?.head, isSelf: true }
    void new ExpandDubVideoReviewSentenceDetailPage(
      this.widget.moduleKey,
      material,
      videoItem,
      speaker,
    ).beingPush(this.context)
  }

  private readonly dubAgain = async () => {
    try {
      // The teacher may have sent it back since it was opened.
      if (!this.task.canRedo) this.updatedTask = withReceipt(await latestItem(this, this.task))
      this.setState()
    } catch (error) {
      return this.tellFailure(error)
    }
    const { material, videoItem, task } = this
    if (!task.canRedo) return this.toast('当前作业不允许重复作答哦~')
    if (this.isNotLoggedInAndShowMessage(this.context)) return
    const { locked = false } = this.widget.options
    if (locked) return VipUtils.noPermission(this.context)
    if (!material || !videoItem) return this.toast('配音视频资源异常！')
    if (!VLString.isNotEmpty(material.backgroundAudioUrl)) return this.toast('背景音频异常！')
    this.showMessageDialog(redoWarning, {
      confirmButtonStyle: 'warning',
      confirmCallback: () => {
        const dub = { materialModel: material, videoItem: videoItem.copy(), locked, task }
        const { moduleKey } = this.widget
        void openScreen(this.context, dubDestinations.recording({ moduleKey, ...dub }))
      },
    })
  }

  private readonly openReport = () => {
    const pupil = UserData.loggedUserData
    if (!this.widget.options.answerPublic) return this.toast('要老师公布答案才能查看报告噢')
    if (this.isNotLoggedInAndShowMessage(this.context)) return
    const { id } = this.task
    if (!VLString.isNotEmpty(id)) return this.toast('作业Id异常!')
    if (pupil?.isExpired) {
      VipUtils.explainLock(this.context)
      return
    }
    const { moduleKey } = this.widget
    void openScreen(this.context, async () => {
      const { WebViewPage } = await import('@/pages/public/WebViewPage.tsx')
      return new WebViewPage(moduleKey, this.reportUrl(id)).addJSChannel(new ReportChannel(moduleKey))
    })
  }

  private reportUrl(itemId: string): string {
    const { name, secondName, teacherId } = this.task
    const pupil = UserData.loggedUserData
    return H5URL.getURL(H5URL.wordHomeworkReportURL, {
      itemId,
      shortName: name ?? secondName ?? '',
      groupType: '8',
      videoPracticeType: String(videoPracticeType),
      questionMakingMode: '20',
      userId: pupil?.id ?? '',
      flutter: '1',
      authToken: pupil?.sessionId ?? '',
      ...(VLString.isNotEmpty(teacherId) ? { teacherId } : {}),
      ...(this.material ? { materialId: this.material.materialId } : {}),
    })
  }

  override build(): ReactNode {
    const isReady = this._part.state === 'content' && this.scores !== null
    return (
      <FilmPage
        film={this._playerWidget?.toElement()}
        onBack={this._isPlaying ? null : () => this.vlPop()}
        footer={isReady && this._footerWidget()}
      >
        {isReady ? this.widgetOfContent() : this._part.state === 'error' && this._errorView()}
      </FilmPage>
    )
  }

  override widgetOfContent(): ReactNode {
    const pupil = UserData.loggedUserData
    const { name, updateAt } = this.task
    if (!this.scores) return null
    return (
      <div className={styles.content}>
        <DubSummary
          pupil={makerOf(pupil)}
          time={DateUtil.transformDateString(updateAt)}
          title={this.material?.title ?? name ?? ''}
          scores={this.scores}
          lock={pupil?.isExpired && VipUtils.lock(this.context, pupil.lastVoucher)}
          onTapDetails={this.openDetails}
        />
      </div>
    )
  }

  private _errorView(): ReactNode {
    const reload = () => void this._part.load({ fromError: true })
    return new PageErrorView(reload, { key: this._part.errorView }).toElement()
  }

  private _footerWidget(): ReactNode {
    return (
      <footer className={styles.footer}>
        <button
          type="button"
          className={styles.again}
          aria-disabled={!this.task.canRedo}
          onClick={() => void this.dubAgain()}
        >
          重新配音
        </button>
        <button type="button" className={styles.report} onClick={this.openReport}>
          查看报告
        </button>
      </footer>
    )
  }
}
