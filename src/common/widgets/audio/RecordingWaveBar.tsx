import type { CSSProperties, ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { RecordingWave } from './RecordingWave.tsx'
import styles from './RecordingWaveBar.module.css'

interface RecordingWaveBarOptions extends AppWidgetOptions {
  canTapEndRecording?: boolean
  /** The look of the box around it. */
  decoration?: CSSProperties
}

/** Times are milliseconds. */
type OnUpdate = (elapsed: number, maximum: number) => void

/** Shown in place of the record buttons while a recording runs. Its owner makes it once and keeps it. */
export class RecordingWaveBar extends AppWidget {
  /** Set by the owner: times count only while it is on. */
  isRecording = false
  /** There while the bar is on the screen. */
  onUpdate: OnUpdate | null = null

  constructor(
    readonly onEndRecording: () => void,
    readonly options: RecordingWaveBarOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new RecordingWaveBarState()
  }
}

class RecordingWaveBarState extends AppWidgetState<RecordingWaveBar> {
  private elapsed = 0
  private maximum = 0

  override initState(): void {
    super.initState()
    this.widget.onUpdate = this.update
  }

  private readonly update: OnUpdate = (elapsed, maximum) => {
    if (!this.widget.isRecording) return
    this.setState(() => {
      this.elapsed = elapsed
      this.maximum = maximum
    })
  }

  override build(): ReactNode {
    const { onEndRecording, options } = this.widget
    const { canTapEndRecording = true, decoration } = options
    const progress = this.maximum > 0 ? Math.min(this.elapsed / this.maximum, 1) : 0
    return (
      <div className={styles.bar} style={decoration}>
        {canTapEndRecording ? (
          <button type="button" className={styles.wave} onClick={onEndRecording}>
            <RecordingWave />
            点击波纹，结束录音
          </button>
        ) : (
          <RecordingWave />
        )}
        <div className={styles.time}>
          <time>{VLString.timeStringByDuration(this.elapsed)}</time>
          <div className={styles.track}>
            <div className={styles.fill} style={{ transform: `scaleX(${progress})` }} />
          </div>
        </div>
      </div>
    )
  }

  override dispose(): void {
    if (this.widget.onUpdate === this.update) this.widget.onUpdate = null
    super.dispose()
  }
}
