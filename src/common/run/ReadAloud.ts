import type { AppWidget } from '@/common/base/AppWidget.ts'
import type { OralEvaluateQuestionBaseV2 } from '@/common/evaluate/OralEvaluateQuestionBaseV2.ts'
import { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { playSound } from '@/common/tools/playSound.ts'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import type { VLAudioItemChanged } from '@/common/tools/VLAudioItemChanged.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { OralEvaluatePageControl } from '@/common/widgets/audio/OralEvaluatePageControl.tsx'
import type { OralPlayerControlStatus } from '@/common/widgets/audio/OralPlayerControlStatus.ts'
import type { BaseWidgetState } from '@/plugins/base_kit/base/widgets/BaseWidgetState.tsx'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { OralEvaluateTaskStatusDataV2 } from '@/plugins/evaluate/OralEvaluateTaskStatusDataV2.ts'
import { isFinalStatus } from '@/plugins/evaluate/OralEvaluateTaskStatusV2.ts'

/** What the pupil reads aloud. */
export interface Passage {
  question: OralEvaluateQuestionBaseV2
  /** Shows how it is read. It ends where the item says, or else plays out. */
  model: VLAudioItem | null
  /** How the pupil has read it before. */
  result: OralEvaluatedItemV2 | null
}

interface ReadAloudOptions {
  /** Leaves out the model. */
  onlyRecord?: boolean
  /** Takes the place of the usual one. */
  control?: OralEvaluatePageControl
  /** From the tap on the record button until the reading is kept, or has come to nothing. */
  onBusyChanged: (isBusy: boolean) => void
  /** Keeps a reading that was scored. Answers whether it is kept, once that is done or given up. */
  onEvaluated: (item: OralEvaluatedItemV2) => Promise<boolean>
  /** The reading is kept, and the control free again. */
  onKept?: () => void
  /** The pupil has read why. */
  onFailed?: (text: string) => void
  /** The model has played to its end. */
  onModelEnd?: () => void
}

/** The reports know a failed reading under this key, whatever the screen. */
const moduleKey = ModuleKey.textHomework

/** Runs the control with which a text is heard, recorded, scored and heard again. What came to nothing changes nothing. */
export class ReadAloud {
  readonly control: OralEvaluatePageControl
  private passage: Passage | null = null
  private task: VLOralEvaluateTaskV2 | null = null
  private isBusy = false
  /** What this control has let the player play. */
  private sound: VLAudioItem | null = null
  private readonly changes = VLAudioPlayer.shared.onPlayerChanged.subscribe(change => this.hear(change))

  constructor(
    private readonly owner: BaseWidgetState<AppWidget>,
    private readonly options: ReadAloudOptions,
  ) {
    const { onlyRecord = false } = options
    this.control = options.control ?? new OralEvaluatePageControl({ onlyRecord })
    this.control.audioPlayCallBack = (path, isRecord) => this.play(path, isRecord)
    this.control.onTapStartOralEvaluate = () => this.start()
  }

  /** From now on another text is read. */
  show(passage: Passage): void {
    const { control } = this
    const { question, model } = passage
    const { oralEvaluateTask: task } = question
    this.task?.cancelAndUnbind()
    this.passage = passage
    this.sound = null
    this.task = task instanceof VLOralEvaluateTaskV2 ? task : null
    if (this.task) {
      const { moduleKey: key } = this.owner.widget
      this.task.moduleKey = key === ModuleKey.undefined ? null : key.value
      this.task.statusDataBlock = status => this.follow(status)
    }
    control.oralEvaluateTask = this.task
    control.sampleAudioUrl = model?.url ?? null
    this.rest()
  }

  /** The same text is heard in another way. */
  changeModel(model: VLAudioItem | null): void {
    if (this.passage) this.passage.model = model
    this.control.sampleAudioUrl = model?.url ?? null
    this.control.controlsState?.setState()
  }

  dispose(): void {
    this.changes.unsubscribe()
    if (this.isPlaying) void VLAudioPlayer.release()
    this.task?.cancelAndUnbind()
  }

  /** What counts is what was kept, whatever has become of the last try. */
  private rest() {
    const { task } = this
    const result = this.passage?.result
    if (result) task?.changeTaskStatus(new OralEvaluateTaskStatusDataV2('LastScore', result.toJson()))
    else if (task?.statusData.status !== 'Ready')
      task?.changeTaskStatus(new OralEvaluateTaskStatusDataV2('Ready'))
    this.showStatus('Inactive')
    this.setBusy(false)
  }

  private setBusy(isBusy: boolean) {
    if (this.isBusy === isBusy) return
    this.isBusy = isBusy
    this.options.onBusyChanged(isBusy)
  }

  private showStatus(status: OralPlayerControlStatus) {
    const { control } = this
    if (control.controlsState) control.controlsState.changeControlStatus(status)
    else control.controlStatus = status
  }

  private async start() {
    this.setBusy(true)
    await this.control.controlsState?.startRecord({ allowOnTapStartOralEvaluate: false })
    // Refused, as the pupil has been told.
    if (this.control.controlStatus === 'Inactive') this.rest()
  }

  private follow({ status, data }: OralEvaluateTaskStatusDataV2) {
    const { task } = this
    if (!task) return
    if (isFinalStatus(status)) task.oralEvaluateResultReport()
    if (status === 'Recording') this.control.onRecordingTime?.(task.elapsed, task.duration)
    if (status === 'Evaluating') this.showStatus('Evaluating')
    if (status === 'EvaluateSuccess') void this.keep(task)
    if (status === 'EvaluateFailure') this.tellFailure(String(data ?? ''))
    if (status === 'EvaluateFailure' || status === 'Cancelled') this.rest()
  }

  /** Whoever shows a text meanwhile, the same one or another, has given this reading up. */
  private async keep({ statusData }: VLOralEvaluateTaskV2) {
    const { passage } = this
    const item = statusData.lastEvaluatedItem
    let isKept = false
    try {
      isKept = item !== null && (await this.options.onEvaluated(item))
      if (passage && isKept) passage.result = item
    } finally {
      if (passage === this.passage) this.rest()
    }
    if (isKept) this.options.onKept?.()
  }

  private tellFailure(text: string) {
    ReportManager.getInstance().handleGeneralError(moduleKey.value, '96000', text)
    if (text) this.owner.showMessageDialog(text, { title: '评测异常，请重试' })
    this.options.onFailed?.(text)
  }

  private get isPlaying(): boolean {
    return this.sound !== null && VLAudioPlayer.shared.currentItem === this.sound
  }

  /** Answers at once, also while the sound loads. */
  private async play(path: string, isRecord: boolean): Promise<OralPlayerControlStatus | null> {
    // The microphone would hear it.
    if (this.isBusy) return null
    const model = this.passage?.model
    const sound = isRecord || !model ? new VLAudioItem(path) : model
    const status = isRecord ? 'PlayingRecord' : 'Playing'
    this.sound = sound
    this.showStatus(status)
    await playSound(sound, moduleKey, text => this.owner.showMessageDialogSingle(text))
    if (this.sound !== sound || this.control.controlStatus !== status) return null
    return VLAudioPlayer.isPlaying && this.isPlaying ? status : 'Inactive'
  }

  private hear({ item, type, value }: VLAudioItemChanged) {
    if (item !== this.sound) return
    const isAtEnd =
      type === 'Position' ? item.pauseTime !== null && value >= item.pauseTime : value === 'completed'
    const isModel = this.control.controlStatus === 'Playing'
    if (isAtEnd || (type === 'PlayerState' && value !== 'playing')) {
      this.sound = null
      if (isModel || this.control.controlStatus === 'PlayingRecord') this.showStatus('Inactive')
    }
    if (isAtEnd && isModel) this.options.onModelEnd?.()
  }
}
