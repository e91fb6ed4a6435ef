import type { ReactNode } from 'react'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { noteReceipt } from '@/common/run/receipts.ts'
import { redoWarning } from '@/common/run/redoWarning.ts'
import { placeOf } from '@/common/run/sendOnce.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { TaskUtils } from '@/common/utils/TaskUtils.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { handOver } from '@/pages/home/task/handOver.ts'
import { Sentences } from '@/pages/text/model/Sentences.ts'
import { asMap } from '@/platform/json.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { handedIn } from '@/publicModel/itemStatus.ts'
import { PageStatusData } from '@/publicModel/PageStatusData.ts'
import type { MaterialInfo } from '../model/MaterialInfo.ts'
import { WalkmanPracticeEnum } from '../model/WalkmanPracticeEnum.ts'
import { PracticePlayer } from '../player/PracticePlayer.ts'
import { PracticeList } from '../practice/PracticeList.tsx'
import { practiceReport } from '../practice/practiceReport.ts'
import type { PlayTab } from './PlayPageState.tsx'
import styles from './PracticePageState.module.css'
import { TaskPageState } from './TaskPageState.tsx'

/** Listening with practices about what was heard. */
export class PracticePageState extends TaskPageState<PracticePlayer> {
  protected override readonly loadsOnWayBack = true

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, FinishHomeworkTask, 'finish', ({ homeworkType, data }) => {
      if (homeworkType !== HomeworkType.walkManPractice) return
      noteReceipt(placeOf(String(asMap(data)?.materialId), this.player.task.id))
      void this.player.loadScores({ refresh: true })
    })
  }

  protected override loadAgain(): void {
    this.player.appear()
  }

  protected createPlayer(): PracticePlayer {
    return new PracticePlayer(this.choice.task)
  }

  protected override get tabs(): PlayTab[] {
    return [...super.tabs, '练习']
  }

  protected override widgetOfPractices(): ReactNode {
    const { practices, practiceLocked } = this.player
    return (
      practices.length > 0 && (
        <PracticeList
          practices={practices}
          isLocked={practiceLocked}
          onTap={practice => void this._practice(practice)}
        />
      )
    )
  }

  protected override widgetOfPending(): ReactNode {
    const { pendingPracticeCount } = this.player
    return (
      pendingPracticeCount > 0 && (
        <button type="button" className={styles.pending} onClick={() => this._changeTab('练习')}>
          你有{pendingPracticeCount}个配套练习待完成
          <img src="assets/images/public/icon_right_white_30.png" alt="" />
        </button>
      )
    )
  }

  /** What was done before shows its report first. */
  private async _practice(practice: MaterialInfo, { goToReportPage = true } = {}) {
    const { player } = this
    if (player.practiceLocked) {
      this.toast('听完音频才能做题哦~')
      return
    }
    player.pause()
    if (!(await this.knowsScores()) || !this.isOpen) return
    const kind = WalkmanPracticeEnum.fromValue(practice.materialCategory)
    if (kind === WalkmanPracticeEnum.reading) await this._read(practice, goToReportPage)
    else if (kind) this._handOver(practice)
  }

  private async knowsScores(): Promise<boolean> {
    try {
      return await GlobalLoading.during(this.player.knowsScores())
    } catch (error) {
      this.tellFailure(error)
      return false
    }
  }

  /** The host runs questions. */
  private _handOver(practice: MaterialInfo) {
    const { materialId, materialCategory, isDone } = practice
    const item = this.player.task.copy()
    Object.assign(item, { materialCategory, materialId, paperGroupId: materialId })
    const start = () => void handOver(this.context, VLMethodChannel.shared.taskPracticeGroup(item), '作业')
    if (isDone && this.player.isToRepeat(practice)) {
      this._confirmRedo(start)
      return
    }
    if (isDone) item.status = handedIn
    start()
  }

  private _confirmRedo(confirmCallback: () => void) {
    this.showMessageDialog(redoWarning, { confirmButtonStyle: 'warning', confirmCallback })
  }

  private async _read(practice: MaterialInfo, goToReportPage: boolean) {
    const sentences = this._getSentences()
    if (sentences.length === 0) {
      this.toast('没有可以做题的句子')
      return
    }
    const { player } = this
    const isReportOpen = TaskUtils.answerPublic(player.task)
    // Without a report this is the only way to do it again.
    if (practice.isDone && goToReportPage && !isReportOpen && player.canRedo(practice)) {
      this._confirmRedo(() => void this._practice(practice, { goToReportPage: false }))
      return
    }
    if (!practice.isDone || !goToReportPage) {
      const result = await this._openReading(sentences, practice)
      if (!(result instanceof PageStatusData)) return
      const { refreshData, isUnsure } = result
      if (refreshData || isUnsure) void player.loadScores({ refresh: true, isUnsure })
      if (!refreshData || !isReportOpen) return
    }
    if (isReportOpen) this._toReportPage(practice)
    else this.toast('要老师公布答案才能查看报告噢')
  }

  private _openReading(sentences: Sentences[], practice: MaterialInfo): Promise<unknown> {
    const { player } = this
    const { task, materialDetails: materialDetailsModel, answerCacheModel } = player
    const { score: earlier } = practice
    return openScreen(this.context, async () => {
      const { TextSentenceReadingPage } = await import('@/pages/text/TextSentenceReadingPage.tsx')
      return new TextSentenceReadingPage(sentences, {
        materialDetailsModel,
        itemId: task.id ?? '',
        category: task.category,
        answerCacheModel,
        redo: earlier !== null,
        homeworkType: HomeworkType.walkManPractice,
        known: { earlier, ask: () => player.askScore(practice) },
      })
    })
  }

  /** Without the results of an earlier reading. */
  private _getSentences(): Sentences[] {
    const all = this.player.materialDetails?.sections ?? []
    return all.filter(({ audioEval }) => audioEval).map(each => Sentences.fromJson(each.toJson()))
  }

  private _toReportPage(practice: MaterialInfo) {
    if (!this.mounted) return
    const { player } = this
    const report = practiceReport(player.task, practice, {
      title: '逐句跟读',
      canRedo: player.canRedo(practice),
      isItemDone: player.pendingPracticeCount === 0,
      onTapAgain: () => void this._practice(practice, { goToReportPage: false }),
    })
    if (report) void report.beingPush(this.context)
    else this.toast('数据异常')
  }
}
