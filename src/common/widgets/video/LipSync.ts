import type { Subscription } from 'rxjs'
import type { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import type { VLVideoPlayerController } from './VLVideoPlayerController.ts'

/** Milliseconds between two looks at the picture. */
const interval = 100
/** A picture that is so little off is left alone. */
const tolerance = 20
/** One that is further off than this jumps, and does not only hurry or wait. */
const jump = 300
/** A picture that waits for its sound must not look as if it could not play. */
const slowest = 0.2

interface Sound {
  /** Where in the video to begin. */
  from: number
  /** Where in the video the sound has its own beginning. */
  shift?: number
  onError: (text: string) => void
  /** The sound is at its end, or something else has silenced it. */
  onSilence: (isAtEnd: boolean) => void
}

/**
 * Keeps the picture of a silent video where its sound is. Two players of a phone start at different speeds and drift
 * apart; lips show that early. Times are milliseconds.
 */
export class LipSync {
  /** How fast the sound plays. */
  speed = 1
  private ticking: ReturnType<typeof setInterval> | undefined
  private silence: Subscription | null = null
  private lastPosition = -1
  private isJumping = false
  private isHeld = false
  private turn = 0

  constructor(readonly controller: VLVideoPlayerController) {}

  /** Starts both. Answers whether the sound plays; null when something else has come between. */
  async play(sound: VLAudioItem, { from, shift = 0, onError, onSilence }: Sound): Promise<boolean | null> {
    this.stop()
    const { controller, turn } = this
    const isOver = () => turn !== this.turn
    await controller.seekTo(from)
    if (isOver()) return null
    let hasFailed = false
    const output = VLAudioPlayer._getPlayerInstance()
    // The listening player may have left its own speed.
    await output.setPlaybackRate(1)
    sound.position = from - shift
    const answer = await VLAudioPlayer.shared.play(sound, {
      audioPlayErrorCallBack: text => {
        hasFailed = true
        onError(text)
      },
    })
    if (isOver()) return null
    if (answer !== 1 || hasFailed) return false
    const isSounding = () => VLAudioPlayer.shared.currentItem === sound && VLAudioPlayer.isPlaying
    if (!isSounding()) return null
    this.silence = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ item, type, value }) => {
      if (item !== sound || type !== 'PlayerState' || value === 'playing' || this.isHeld) return
      this.stop()
      onSilence(value === 'completed')
    })
    this.follow(
      () => shift + output.position,
      isHeld => void (isHeld ? output.pause() : output.resume()),
    )
    await controller.play()
    return isOver() ? null : true
  }

  /**
   * Keeps the video where the clock is. What gives the time may be able to wait for a picture that stands still, as
   * while it loads.
   */
  follow(clock: () => number, hold: ((isHeld: boolean) => void) | null = null): void {
    clearInterval(this.ticking)
    this.lastPosition = -1
    this.ticking = setInterval(() => void this.look(clock, hold), interval)
  }

  /** From now on the video runs alone. */
  stop(): void {
    this.turn += 1
    clearInterval(this.ticking)
    this.silence?.unsubscribe()
    this.silence = null
    this.isHeld = false
    void this.controller.setPlaybackSpeed(1)
  }

  /** Stops both, also a sound that is still on its way. */
  async pause(): Promise<void> {
    this.stop()
    await this.controller.pause()
    await VLAudioPlayer.pause()
  }

  private async look(clock: () => number, hold: ((isHeld: boolean) => void) | null) {
    const { controller, lastPosition } = this
    const { isPlaying, position } = controller.value
    if (!isPlaying || this.isJumping) return
    this.lastPosition = position
    const stands = position === lastPosition
    if (hold && stands !== this.isHeld && lastPosition >= 0) {
      this.isHeld = stands
      hold(stands)
    }
    if (stands) return
    const late = clock() - position
    if (Math.abs(late) < jump) {
      const haste = Math.abs(late) < tolerance ? 1 : 1 + late / jump
      await controller.setPlaybackSpeed(this.speed * Math.max(haste, slowest))
      return
    }
    this.isJumping = true
    await controller.seekTo(clock())
    this.isJumping = false
  }
}
