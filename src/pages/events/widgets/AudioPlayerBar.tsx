import type { ReactNode } from 'react'
import { AudioItemBar } from '@/common/widgets/audio/AudioItemBar.ts'
import { AudioItemBarState } from '@/common/widgets/audio/AudioItemBarState.ts'
import { LineSliderWidget } from '@/common/widgets/LineSliderWidget.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import styles from './AudioPlayerBar.module.css'

/** How far a sound is, with a line on which the finger moves it. */
export class AudioPlayerBar extends AudioItemBar {
  createState() {
    return new AudioPlayerBarState()
  }
}

export class AudioPlayerBarState extends AudioItemBarState<AudioPlayerBar> {
  override build(): ReactNode {
    const { audioItem, position, duration } = this.widget
    const scale = ScaleEdgeInset.vlSetWidth
    return (
      <div className={styles.bar}>
        <time>{this.timeText(position)}</time>
        <LineSliderWidget
          value={this.progress}
          backgroundColor={0xfff5f5f9}
          valueColor={0xff19c2ff}
          barHeight={scale(6)}
          dragRadius={scale(3)}
          dragWidget={<span className={styles.knob} />}
          dragWidth={scale(26)}
          canDrag={audioItem !== null}
          label="播放进度"
          onDragStart={this.dragStart}
          onChange={this.dragging}
          onDragEnd={() => void this.dragEnd()}
        />
        <time>{this.timeText(duration)}</time>
      </div>
    )
  }
}
