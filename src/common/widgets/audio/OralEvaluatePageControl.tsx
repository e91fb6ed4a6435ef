import type { ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import type { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { VLDebounceLimit } from '@/plugins/base_kit/base/utils/VLDebounceLimit.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { AudioControlButton } from './AudioControlButton.tsx'
import styles from './OralEvaluatePageControl.module.css'
import type { OralPlayerControlStatus } from './OralPlayerControlStatus.ts'
import { RecordControlState } from './RecordControlState.ts'
import { RecordingWave } from './RecordingWave.tsx'

interface OralEvaluatePageControlOptions extends AppWidgetOptions {
  /** Leaves out the sample, and the pupil's recording until there is one. */
  onlyRecord?: boolean
}

/**
 * Plays the sample, records and evaluates the pupil, and plays the recording. Its owner makes it once, keeps it, sets
 * its fields and follows the task.
 */
export class OralEvaluatePageControl extends AppWidget {
  onlyRecord: boolean
  controlStatus: OralPlayerControlStatus = 'Inactive'
  sampleAudioUrl: string | null = null
  oralEvaluateTask: VLOralEvaluateTaskV2 | null = null
  /** Plays the path and answers the status to show; null leaves it. */
  audioPlayCallBack: ((path: string, isRecord: boolean) => Promise<OralPlayerControlStatus | null>) | null =
    null
  onTapStartOralEvaluate: (() => unknown) | null = null
  /** For the owner to call while the task records; times are milliseconds. There while the control is shown. */
  onRecordingTime: ((elapsed: number, duration: number) => void) | null = null
  /** There while the control is shown. */
  controlsState: OralEvaluatePageControlState | null = null

  constructor({ onlyRecord = false, ...options }: OralEvaluatePageControlOptions = {}) {
    super(options)
    this.onlyRecord = onlyRecord
  }

  get lastEvaluatedItem(): OralEvaluatedItemV2 | null {
    return this.oralEvaluateTask?.statusData.lastEvaluatedItem ?? null
  }

  createState() {
    return new OralEvaluatePageControlState()
  }
}

export class OralEvaluatePageControlState<
  W extends OralEvaluatePageControl = OralEvaluatePageControl,
> extends VLDebounceLimit(RecordControlState)<W> {
  private remaining = 0
  /** From the tap on the record button until the host records. */
  protected isStartingRecord = false

  override initState(): void {
    super.initState()
    this.widget.controlsState = this
    this.widget.onRecordingTime = this.showTime
  }

  override changeControlStatus(status: OralPlayerControlStatus): void {
    this.widget.controlStatus = status
    this.setState()
  }

  async startPlayAudio(): Promise<void> {
    await this.play(this.widget.sampleAudioUrl, false)
  }

  async startPlayRecordAudio(): Promise<void> {
    const item = this.widget.lastEvaluatedItem
    const path = VLString.isNotEmpty(item?.audioUrl) ? item.audioUrl : await item?.recordFilePath
    if (VLString.isNotEmpty(path)) await this.play(path, true)
    else this.tellNoRecording()
  }

  override build(): ReactNode {
    const { controlStatus, onlyRecord, lastEvaluatedItem } = this.widget
    if (controlStatus === 'Recording') return this.recordingView()
    if (controlStatus === 'Evaluating') {
      return (
        <div className={styles.busy} role="status">
          <img src="assets/images/public/评测中.gif" alt="" />
          正在上传
        </div>
      )
    }
    return (
      <div className={styles.row}>
        {!onlyRecord && this.sampleButton()}
        <AudioControlButton
          label={lastEvaluatedItem ? '重新录音' : '点击录音'}
          face="assets/images/public/icon_public_record.png"
          size={ScaleEdgeInset.vlSetWidth(64)}
          waiting={this.isStartingRecord}
          onTap={() => this.debounceLimit || void this.tapRecord()}
        />
        {(!onlyRecord || lastEvaluatedItem) && this.recordButton()}
      </div>
    )
  }

  override dispose(): void {
    const { widget } = this
    if (widget.controlsState === this) {
      widget.controlsState = null
      widget.onRecordingTime = null
    }
    super.dispose()
  }

  protected async tapRecord() {
    const show = (isStarting: boolean) =>
      this.setState(() => {
        this.isStartingRecord = isStarting
      })
    show(true)
    try {
      await this.startRecord()
    } finally {
      show(false)
    }
  }

  /** The host may take its time to tell that it evaluates. */
  protected endRecording(): void {
    this.widget.oralEvaluateTask?.end()
    this.changeControlStatus('Evaluating')
  }

  private recordingView() {
    return (
      <button
        type="button"
        className={styles.recording}
        onClick={() => this.debounceLimit || this.endRecording()}
      >
        <RecordingWave />
        正在录音 {VLString.timeStringByDuration(this.remaining)}
      </button>
    )
  }

  private sampleButton() {
    const { controlStatus, sampleAudioUrl, audioPlayCallBack } = this.widget
    const isPlaying = controlStatus === 'Playing'
    return (
      <AudioControlButton
        label="播放原音"
        face={isPlaying ? 'assets/images/public/git_wave_black.gif' : 'assets/images/public/icon_play.png'}
        size={ScaleEdgeInset.vlSetWidth(48)}
        playing={isPlaying}
        enabled={VLString.isNotEmpty(sampleAudioUrl) && audioPlayCallBack !== null}
        onTap={() => this.debounceLimit || void this.startPlayAudio()}
      />
    )
  }

  /** The size is a length of the design. */
  protected recordButton(size = 48): ReactNode {
    const { controlStatus, lastEvaluatedItem } = this.widget
    const isPlaying = controlStatus === 'PlayingRecord'
    const isReading = controlStatus === 'Recording' || controlStatus === 'Evaluating'
    const face = isPlaying
      ? 'assets/images/phonetic/icon_my_recording_on.gif'
      : 'assets/images/phonetic/icon_my_recording_on.png'
    return (
      <AudioControlButton
        label="我的录音"
        face={lastEvaluatedItem ? face : 'assets/images/phonetic/icon_my_recording_off.png'}
        size={ScaleEdgeInset.vlSetWidth(size)}
        playing={isPlaying}
        enabled={lastEvaluatedItem !== null && !isReading}
        onTap={() => this.debounceLimit || void this.startPlayRecordAudio()}
      />
    )
  }

  private readonly showTime = (elapsed: number, duration: number) => {
    this.setState(() => {
      this.remaining = Math.max(duration - elapsed, 0)
    })
  }

  protected override async start(task: VLOralEvaluateTaskV2): Promise<boolean> {
    const before = task.statusData
    this.remaining = task.duration
    const isStarted = await super.start(task)
    // A status that came before the reply tells more.
    const { statusData } = task
    if (isStarted && (statusData === before || statusData.status === 'Recording')) {
      this.changeControlStatus('Recording')
    }
    return isStarted
  }

  private async play(path: string | null | undefined, isRecord: boolean) {
    const { audioPlayCallBack, controlStatus } = this.widget
    if (!audioPlayCallBack || !VLString.isNotEmpty(path)) return
    // Also a sound that is still loading.
    if (VLAudioPlayer.isPlaying || controlStatus === 'Playing' || controlStatus === 'PlayingRecord') {
      await VLAudioPlayer.pause()
      this.changeControlStatus('Inactive')
      return
    }
    const status = await audioPlayCallBack(path, isRecord)
    if (status) this.changeControlStatus(status)
  }
}
