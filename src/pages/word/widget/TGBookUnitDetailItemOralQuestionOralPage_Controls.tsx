import type { ReactNode } from 'react'
import type { AppWidgetOptions } from '@/common/base/AppWidget.ts'
import type { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { AudioControlButton } from '@/common/widgets/audio/AudioControlButton.tsx'
import type { OralPlayerControlStatus } from '@/common/widgets/audio/OralPlayerControlStatus.ts'
import { PlaybackControls } from '@/common/widgets/audio/PlaybackControls.ts'
import { PupilPhoto } from '@/common/widgets/audio/PupilPhoto.tsx'
import { RecordControlState } from '@/common/widgets/audio/RecordControlState.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { VLDebounceLimit } from '@/plugins/base_kit/base/utils/VLDebounceLimit.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import styles from './TGBookUnitDetailItemOralQuestionOralPage_Controls.module.css'

/** `Bottom` stands at the end of a card, `Center` within something else. */
export type PlayerControlsWidgetControlsLayout = 'Bottom' | 'Center'

interface ControlsOptions extends AppWidgetOptions {
  controlsLayout?: PlayerControlsWidgetControlsLayout
}

const recordSizes = { Bottom: 90, Center: 104 } as const

/**
 * Plays the sample of a word, records the pupil and plays the recording. Its owner makes it once, keeps it, sets its
 * fields and follows the task; while the task records, the owner shows its own wave in place of this bar.
 */
export class TGBookUnitDetailItemOralQuestionOralPage_Controls extends VLDebounceLimit(PlaybackControls) {
  readonly controlsLayout: PlayerControlsWidgetControlsLayout
  oralEvaluateTask: VLOralEvaluateTaskV2 | null = null
  onTapStartOralEvaluate: (() => unknown) | null = null
  /** There while the bar is shown. */
  controlsState: TGBookUnitDetailItemOralQuestionOralPage_ControlsState | null = null

  constructor({ controlsLayout = 'Bottom', ...options }: ControlsOptions = {}) {
    super(options)
    this.controlsLayout = controlsLayout
  }

  /** True when a tap must not count, since another one has within the last second. Also for the owner's own wave. */
  get limitTap(): boolean {
    return this.debounceLimit
  }

  get lastEvaluatedItem(): OralEvaluatedItemV2 | null {
    return this.oralEvaluateTask?.statusData.lastEvaluatedItem ?? null
  }

  createState() {
    return new TGBookUnitDetailItemOralQuestionOralPage_ControlsState()
  }
}

export class TGBookUnitDetailItemOralQuestionOralPage_ControlsState extends RecordControlState<TGBookUnitDetailItemOralQuestionOralPage_Controls> {
  override initState(): void {
    super.initState()
    this.widget.controlsState = this
  }

  override changeControlStatus(status: OralPlayerControlStatus): void {
    this.widget.onControlStatusChanged(status)
  }

  override endRecord(): void {
    this.changeControlStatus('Inactive')
    super.endRecord()
  }

  async startPlayAudio(): Promise<void> {
    if (this._canPlayAudio) await this.widget.play(this.widget.sampleAudioUrl)
  }

  /** The file on the phone comes before the uploaded copy. */
  async startPlayRecordAudio(): Promise<void> {
    const { lastEvaluatedItem: item, recordAudioUrl } = this.widget
    const recordings = [await item?.recordFilePath, item?.audioUrl, recordAudioUrl]
    const recording = recordings.find(VLString.isNotEmpty)
    if (recording) await this.widget.play(recording)
    else this.tellNoRecording()
  }

  override build(): ReactNode {
    const { widget } = this
    const { controlsLayout, controlStatus, headPhotoUrl } = widget
    const isPlaying = controlStatus === 'Playing'
    const isPlayingRecord = controlStatus === 'PlayingRecord'
    const size = ScaleEdgeInset.vlSetWidth(60)
    return (
      <div className={`${styles.row} ${styles[controlsLayout]}`}>
        <AudioControlButton
          label="播放音频"
          withoutText
          face={isPlaying ? 'assets/images/public/git_wave_black.gif' : 'assets/images/public/icon_play.png'}
          size={size}
          playing={isPlaying}
          enabled={this._canPlayAudio}
          onTap={() => widget.limitTap || void this.startPlayAudio()}
        />
        <AudioControlButton
          label="点击录音"
          withoutText
          face="assets/images/public/icon_public_record.png"
          size={ScaleEdgeInset.vlSetWidth(recordSizes[controlsLayout])}
          onTap={() => widget.limitTap || void this.startRecord()}
        />
        <AudioControlButton
          label="我的录音"
          withoutText
          face={<PupilPhoto url={headPhotoUrl} size={size} playing={isPlayingRecord} />}
          size={size}
          playing={isPlayingRecord}
          enabled={this._hasRecordAudio}
          onTap={() => widget.limitTap || void this.startPlayRecordAudio()}
        />
      </div>
    )
  }

  override dispose(): void {
    if (this.widget.controlsState === this) this.widget.controlsState = null
    super.dispose()
  }

  /** At once, so that the owner shows its wave while the host gets ready. */
  protected override start(task: VLOralEvaluateTaskV2): Promise<boolean> {
    this.changeControlStatus('Recording')
    return super.start(task)
  }

  private get _canPlayAudio(): boolean {
    const { audioPlayCallBack, sampleAudioUrl } = this.widget
    return audioPlayCallBack !== null && Boolean(sampleAudioUrl)
  }

  private get _hasRecordAudio(): boolean {
    const { lastEvaluatedItem: item, recordAudioUrl } = this.widget
    return [item?.audioUrl, item?.storedFilePath, recordAudioUrl].some(VLString.isNotEmpty)
  }
}
