import type { ReactNode } from 'react'
import { AudioControlButton } from '@/common/widgets/audio/AudioControlButton.tsx'
import {
  OralEvaluatePageControl as ReadingControl,
  OralEvaluatePageControlState as ReadingControlState,
} from '@/common/widgets/audio/OralEvaluatePageControl.tsx'
import type { OralPlayerControlStatus } from '@/common/widgets/audio/OralPlayerControlStatus.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import styles from './OralEvaluatePageControl.module.css'

/** Records what is read aloud in the phonetic practice, and plays the recording. */
export class OralEvaluatePageControl extends ReadingControl {
  /** For an answer that was handed in: it can only be heard. */
  isRecordDisabled = false

  constructor(
    /** Hears of each new status. */
    readonly onStatusChanged: (status: OralPlayerControlStatus) => void,
  ) {
    super({ onlyRecord: true })
  }

  override createState() {
    return new OralEvaluatePageControlState()
  }
}

const labels: Partial<Record<OralPlayerControlStatus, string>> = {
  Recording: '正在录音',
  Evaluating: '正在上传',
}

class OralEvaluatePageControlState extends ReadingControlState<OralEvaluatePageControl> {
  override changeControlStatus(status: OralPlayerControlStatus): void {
    super.changeControlStatus(status)
    this.widget.onStatusChanged(status)
  }

  /** True when a tap must not count, since another one has within the last second. */
  get limitTap(): boolean {
    return this.debounceLimit
  }

  private get _recordImg(): string {
    const { isRecordDisabled, controlStatus } = this.widget
    if (isRecordDisabled) return 'assets/images/phonetic/icon_record_enable.png'
    if (controlStatus === 'Recording') return 'assets/images/phonetic/icon_record.gif'
    if (controlStatus === 'Evaluating') return 'assets/images/public/评测中.gif'
    return 'assets/images/phonetic/icon_record.png'
  }

  private readonly _record = () => {
    const { isRecordDisabled, controlStatus } = this.widget
    if (this.limitTap || isRecordDisabled || controlStatus === 'Evaluating') return
    if (controlStatus === 'Recording') this.endRecording()
    else void this.tapRecord()
  }

  override build(): ReactNode {
    const { isRecordDisabled, controlStatus } = this.widget
    return (
      <div className={styles.bar}>
        <AudioControlButton
          label={labels[controlStatus] ?? '点击录音'}
          face={this._recordImg}
          size={ScaleEdgeInset.vlSetWidth(70)}
          enabled={!isRecordDisabled}
          waiting={this.isStartingRecord}
          onTap={this._record}
        />
        {this.recordButton(70)}
      </div>
    )
  }
}
