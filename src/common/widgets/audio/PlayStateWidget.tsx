/*
 * Draws a button with a still or a moving image and hands each tap to `onTap`. A tap alone does
 * not change the image: that follows `isPlaying`, which starts as false and changes only when
 * `onPressed` is called on the state.
 */
import type { ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'

/** The play button of a phonetic symbol. Whoever plays the sound tells its state. */
export class PlayStateWidget extends AppWidget {
  constructor(
    /** In logical pixels. */
    readonly size: number,
    readonly onTap: () => void,
    options: AppWidgetOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new PlayStateWidgetState()
  }
}

export class PlayStateWidgetState extends AppWidgetState<PlayStateWidget> {
  private isPlaying = false

  onPressed(playing: boolean): void {
    // A repeated report of the same state ends here, without another draw.
    if (playing === this.isPlaying) return
    this.setState(() => {
      this.isPlaying = playing
    })
  }

  override build(): ReactNode {
    const { size, onTap } = this.widget
    const face = this.isPlaying
      ? 'assets/images/phoneticAlphabet/音标_播放_动图.gif'
      : 'assets/images/phoneticAlphabet/音标_播放.png'
    return (
      <button type="button" aria-label={this.isPlaying ? '播放中' : '播放'} onClick={onTap}>
        <img src={face} alt="" width={size} height={size} />
      </button>
    )
  }
}
