import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import type { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import type { OralPlayerControlStatus } from './OralPlayerControlStatus.ts'

/** A control that records its task. */
export interface RecordControl extends AppWidget {
  oralEvaluateTask: VLOralEvaluateTaskV2 | null
  /** Takes the place of a start, and ends when that has. It may then call `startRecord` without this detour. */
  onTapStartOralEvaluate: (() => unknown) | null
}

/** What the controls have in common that record the pupil. */
export abstract class RecordControlState<W extends RecordControl> extends AppWidgetState<W> {
  private isAskingToRecord = false

  abstract changeControlStatus(status: OralPlayerControlStatus): void

  /** Ends the recording when one runs. */
  async startRecord({ allowOnTapStartOralEvaluate = true } = {}): Promise<void> {
    if (FlutterEvaluatePluginV2.shared.isStarting || this.isAskingToRecord) return
    if (allowOnTapStartOralEvaluate && !(await this.mayRecord())) return
    // Also a sound that is still on its way.
    await VLAudioPlayer.pause()
    if (!this.mounted) return
    const { oralEvaluateTask: task, onTapStartOralEvaluate } = this.widget
    if (allowOnTapStartOralEvaluate && onTapStartOralEvaluate) {
      await onTapStartOralEvaluate()
      return
    }
    if (!task) return
    if (task.statusData.status === 'Recording') return this.endRecord()
    await this.start(task)
  }

  endRecord(): void {
    this.widget.oralEvaluateTask?.end()
  }

  /** Answers whether the task records; the pupil has been told when it does not. */
  protected async start(task: VLOralEvaluateTaskV2): Promise<boolean> {
    const { context } = this
    const { data, error } = await task.start()
    if (data === true) return true
    // The owner may show something else in place of the control by now, but still the same screen.
    if (context.route?.isActive !== false) {
      MessageDialog.showMessageDialog(context, error?.detailMessage ?? '开始录音失败，请重试')
    }
    this.changeControlStatus('Inactive')
    return false
  }

  /** The host has not said where the recording lies. */
  protected tellNoRecording(): void {
    this.toast('播放失败，请重试')
  }

  private async mayRecord(): Promise<boolean> {
    this.isAskingToRecord = true
    try {
      return await this.checkRecordAuthority()
    } finally {
      this.isAskingToRecord = false
    }
  }
}
