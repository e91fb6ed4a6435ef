/*
 * Draws two buttons side by side and leaves the playing itself to the owner. A tap that passes the
 * debounce check goes to the state, then to the inherited `play`, which awaits the owner's
 * callback and reports the status it answers through `onControlStatusChanged`. The look is read
 * from the widget's fields at each build, so a changed field shows only with the next draw.
 */
import type { ReactNode } from 'react'
import type { AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { VLDebounceLimit } from '@/plugins/base_kit/base/utils/VLDebounceLimit.ts'
import { AudioControlButton } from './AudioControlButton.tsx'
import type { OralPlayerControlStatus } from './OralPlayerControlStatus.ts'
import styles from './OralPlayerControlWidget.module.css'
import { PlaybackControls } from './PlaybackControls.ts'
import { PupilPhoto } from './PupilPhoto.tsx'

interface OralPlayerControlWidgetOptions extends AppWidgetOptions {
  /** Of a button, in logical pixels. */
  size?: number
}

/** Plays the sample of a sentence and the pupil's recording. */
export class OralPlayerControlWidget extends PlaybackControls {
  size: number
  /** There while the control is shown. */
  controlsState: OralPlayerControlWidgetState | null = null

  constructor({ size = ScaleEdgeInset.vlSetWidth(40), ...options }: OralPlayerControlWidgetOptions = {}) {
    super(options)
    this.size = size
  }

  createState() {
    return new OralPlayerControlWidgetState()
  }
}

export class OralPlayerControlWidgetState extends VLDebounceLimit(AppWidgetState)<OralPlayerControlWidget> {
  override initState(): void {
    super.initState()
    // Lets the owner start playback without a tap, through the widget that it keeps.
    this.widget.controlsState = this
  }

  /**
   * Changes nothing here by itself: the buttons look different only once the owner's handler has
   * set `controlStatus` and drawn anew.
   */
  changeControlStatus(status: OralPlayerControlStatus): void {
    this.widget.onControlStatusChanged(status)
  }

  startPlayAudio(): Promise<void> {
    // Without an address or a callback `play` returns at once, so this may be called even when the
    // button is disabled.
    return this.widget.play(this.widget.sampleAudioUrl)
  }

  startPlayRecordAudio(): Promise<void> {
    return this.widget.play(this.widget.recordAudioUrl)
  }

  override build(): ReactNode {
    const { size, controlStatus, sampleAudioUrl, recordAudioUrl, headPhotoUrl } = this.widget
    // One status drives both buttons, so at most one looks busy; 'Recording' and 'Evaluating'
    // leave both at rest.
    const isPlaying = controlStatus === 'Playing'
    const isPlayingRecord = controlStatus === 'PlayingRecord'
    return (
      <div className={styles.row}>
        <AudioControlButton
          label="播放音频"
          face={isPlaying ? 'assets/images/public/git_wave_black.gif' : 'assets/images/public/icon_play.png'}
          size={size}
          playing={isPlaying}
          enabled={VLString.isNotEmpty(sampleAudioUrl)}
          onTap={() => this.debounceLimit || void this.startPlayAudio()}
        />
        <AudioControlButton
          label="我的录音"
          face={<PupilPhoto url={headPhotoUrl} size={size} playing={isPlayingRecord} />}
          size={size}
          playing={isPlayingRecord}
          enabled={VLString.isNotEmpty(recordAudioUrl)}
          onTap={() => this.debounceLimit || void this.startPlayRecordAudio()}
        />
      </div>
    )
  }

  override dispose(): void {
    // Another state may have registered on the same widget by now, and its entry must stay.
    if (this.widget.controlsState === this) this.widget.controlsState = null
    super.dispose()
  }
}
