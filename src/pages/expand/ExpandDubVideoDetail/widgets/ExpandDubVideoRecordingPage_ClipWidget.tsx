import type { ReactNode } from 'react'
import { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { inTime } from '@/common/utils/inTime.ts'
import type { OralPlayerControlStatus } from '@/common/widgets/audio/OralPlayerControlStatus.ts'
import { RecordingWaveBar } from '@/common/widgets/audio/RecordingWaveBar.tsx'
import { sentenceReport } from '@/pages/expand/sentenceReport.ts'
import { bucketOfTakes, uploadTake } from '@/pages/expand/uploadTake.ts'
import { VipUtils } from '@/pages/shop/VipUtils.tsx'
import { TGBookUnitDetailItemOralQuestionOralPage_Controls } from '@/pages/word/widget/TGBookUnitDetailItemOralQuestionOralPage_Controls.tsx'
import { OralEvaluateTaskStatusDataV2 } from '@/plugins/evaluate/OralEvaluateTaskStatusDataV2.ts'
import { isFinalStatus } from '@/plugins/evaluate/OralEvaluateTaskStatusV2.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { DubClipState, DubClipWidget } from './DubClipState.tsx'
import { DubScoreBadge, DubScoreLock, DubSentenceCard } from './DubSentenceCard.tsx'
import styles from './ExpandDubVideoRecordingPage_ClipWidget.module.css'

/** The card of a sentence that is being dubbed. */
export class ExpandDubVideoRecordingPage_ClipWidget extends DubClipWidget {
  override createState() {
    return new ExpandDubVideoRecordingPage_ClipWidgetState()
  }
}

/** Milliseconds after which an upload goes on behind the pupil's back: the take is safe on the phone. */
const patience = 3000
/** And a film that does not load holds up no recording. */
const seekTime = 1000

export class ExpandDubVideoRecordingPage_ClipWidgetState extends DubClipState<ExpandDubVideoRecordingPage_ClipWidget> {
  protected override readonly _controls = new TGBookUnitDetailItemOralQuestionOralPage_Controls({
    controlsLayout: 'Center',
  })
  /** A recording ends with the clip, so that no tap cuts it off. */
  private readonly _recordingWaveBar = new RecordingWaveBar(() => {}, { canTapEndRecording: false })
  private readonly followTask = (statusData: OralEvaluateTaskStatusDataV2) => this.follow(statusData)

  override initState(): void {
    this._setOralEvaluateTask()
    this._controls.onTapStartOralEvaluate = () => void this.record()
    super.initState()
  }

  private _setOralEvaluateTask() {
    const task = this.widget.clipModel.sentence.oralEvaluateTask
    if (!(task instanceof VLOralEvaluateTaskV2)) return
    task.moduleKey = this.widget.moduleKey.value
    task.statusDataBlock = this.followTask
    this._controls.oralEvaluateTask = task
  }

  /**
   * The silent film shows when to speak. It starts with the recording, however long the phone needs for that, and then
   * keeps to its time: so the take later fits the lips.
   */
  private async record() {
    const { clipModel, lips } = this.widget
    const { controller } = lips
    const isOver = this.takeTurn()
    await lips.pause()
    await controller.setVolume(0)
    await inTime(controller.seekTo(this.begin), seekTime)
    if (isOver()) return
    this.printLog('开始口语评测')
    clipModel.takeBefore = clipModel.newestTake
    await this._controls.controlsState?.startRecord({ allowOnTapStartOralEvaluate: false })
    const task = this._controls.oralEvaluateTask
    if (!task?.endTimer) {
      await controller.setVolume(1)
      return
    }
    const startedAt = performance.now() - task.elapsed
    lips.follow(() => this.begin + performance.now() - startedAt)
    await controller.play()
  }

  /** Also while the phone gets ready to record. */
  protected override showControlStatus(status: OralPlayerControlStatus): void {
    const { clipModel } = this.widget
    if (status === 'Recording') this.enterRecording()
    else if (clipModel.status === 'Recording') this._whenRecordingToRecorded()
    super.showControlStatus(status)
  }

  private enterRecording() {
    if (this.widget.clipModel.status === 'Recording') return
    this._recordingWaveBar.isRecording = true
    this.show('Recording')
  }

  private follow({ status, data }: OralEvaluateTaskStatusDataV2) {
    const { clipModel } = this.widget
    const task = this._controls.oralEvaluateTask
    if (!task) return
    if (isFinalStatus(status)) task.oralEvaluateResultReport()
    if (status === 'Recording') {
      this.enterRecording()
      this._recordingWaveBar.onUpdate?.(task.elapsed, task.duration)
      return
    }
    if (clipModel.status === 'Recording') this._whenRecordingToRecorded()
    if (status === 'Evaluating') this.showLoading()
    else if (status === 'EvaluateSuccess') void this.keep()
    else if (isFinalStatus(status)) {
      const { takeBefore } = clipModel
      if (takeBefore)
        task.changeTaskStatus(new OralEvaluateTaskStatusDataV2('LastScore', takeBefore.toJson()))
      this.end(status === 'EvaluateFailure' ? String(data ?? '') : null)
    }
    // A take of an earlier visit. The film may be silent for the recording of another sentence.
    else this.setState()
  }

  /** A take that has come to nothing. */
  private end(failure: string | null) {
    const { clipModel, lips } = this.widget
    void lips.controller.setVolume(1)
    this.removeOverlayEntry()
    this.setState()
    if (failure === null) return
    if (failure) this.showMessageDialog(failure)
    clipModel.options.onOralEvaluateFailed?.(clipModel, failure)
  }

  /** First on the phone, then in the storage. */
  private async keep() {
    const { clipModel, lips } = this.widget
    const { onNewTake, onOralEvaluated, onUploaded, isHomework = false } = clipModel.options
    const { newestTake: take } = clipModel
    // Works cannot be made from the address that the speech engine may have given.
    if (take?.hasRecordFilePath) take.audioUrl = null
    clipModel.isStoring = true
    onNewTake?.(clipModel)
    onOralEvaluated?.(clipModel, take)
    clipModel.isSaving = true
    const upload = this.upload(isHomework)
    void upload.then(() => onOralEvaluated?.(clipModel, take))
    const problem = await inTime(upload, patience)
    clipModel.isSaving = false
    this.removeOverlayEntry()
    this.setState()
    void lips.controller.setVolume(1)
    onUploaded?.(problem)
  }

  private async upload(isHomework: boolean): Promise<string | null> {
    const bucket = await bucketOfTakes(isHomework)
    return bucket && uploadTake(this.widget.clipModel.sentence, bucket)
  }

  private _whenRecordingToRecorded() {
    const { lips } = this.widget
    lips.stop()
    void lips.controller.pause()
    this._recordingWaveBar.isRecording = false
    this._controls.controlStatus = 'Inactive'
    this.show('Active')
  }

  /** From the second sentence on, the scores of homework take a study card that is still good. */
  private get isLocked(): boolean {
    const { isHomework, index } = this.widget.clipModel.options
    return isHomework === true && index >= 2 && UserData.loggedUserData?.isExpired === true
  }

  private _scoreWidget(): ReactNode {
    const score = sentenceReport(this.widget.clipModel.lastEvaluatedItem)?.overall ?? null
    if (score === null) return null
    if (!this.isLocked) return <DubScoreBadge score={score} />
    return <DubScoreLock onTap={() => VipUtils.explainLock(this.context)} />
  }

  private _bottomWidget(): ReactNode {
    const { status } = this.widget.clipModel
    if (status === 'Inactive') return null
    if (status === 'Recording') return this._recordingWaveBar.toElement()
    return <div className={styles.controls}>{this.controlsView()}</div>
  }

  override build(): ReactNode {
    return (
      <DubSentenceCard
        clipModel={this.widget.clipModel}
        text={this.sentenceText({ hidesScore: this.isLocked })}
        badge={this._scoreWidget()}
        onTap={this.onTapCard}
      >
        {this._bottomWidget()}
      </DubSentenceCard>
    )
  }

  override dispose(): void {
    const task = this._controls.oralEvaluateTask
    // Unless another page dubs the same sentence by now.
    if (task?.statusDataBlock === this.followTask) task.cancelAndUnbind()
    super.dispose()
  }
}
