import type { ReactNode } from 'react'
import { LineSliderWidget } from '@/common/widgets/LineSliderWidget.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { VLDebounceLimit } from '@/plugins/base_kit/base/utils/VLDebounceLimit.ts'
import { AudioItemBar } from './AudioItemBar.ts'
import { AudioItemBarState } from './AudioItemBarState.ts'
import styles from './AudioPlayerTitleBar.module.css'

/** The play and pause bar of a text's sound. */
export class AudioPlayerTitleBar extends AudioItemBar {
  createState() {
    return new AudioPlayerTitleBarState()
  }
}

class AudioPlayerTitleBarState extends VLDebounceLimit(AudioItemBarState)<AudioPlayerTitleBar> {
  /** A double tap plays, and does not pause again. */
  override debounceDuration = 300

  override build(): ReactNode {
    const { audioItem, playerState, position, duration } = this.widget
    const isPlaying = playerState === 'playing'
    return (
      <div className={styles.bar}>
        <button
          type="button"
          className={styles.button}
          aria-label={isPlaying ? '暂停' : '播放'}
          disabled={!audioItem}
          onClick={() => this.debounceLimit || void this.playOrPause()}
        >
          <img
            src={isPlaying ? 'assets/images/walkman/icon_play.png' : 'assets/images/walkman/icon_pause.png'}
            alt=""
          />
        </button>
        <time>{this.timeText(position)}</time>
        <LineSliderWidget
          value={this.progress}
          backgroundColor={0xfff0f0f4}
          valueColor={0xfff87858}
          barHeight={ScaleEdgeInset.vlSetWidth(4)}
          dragWidget={<span className={styles.knob} />}
          dragWidth={ScaleEdgeInset.vlSetWidth(14)}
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
