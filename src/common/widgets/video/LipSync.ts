import type { Subscription } from 'rxjs'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { playSound } from '@/common/tools/playSound.ts'
import type { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'
import type { VLVideoPlayerController } from './VLVideoPlayerController.ts'

/** Milliseconds between two looks at the picture. */
const interval = 50
/** A picture that is so little off is left alone. */
const tolerance = 20
/** One that is further off than this jumps, and does not only hurry or wait. */
const jump = 300
/** Some phones tell only now and then where a film is: so many looks make sure that it stands still. */
const certain = 4
/** A picture that waits for its sound must not look as if it could not play. */
const slowest = 0.2

interface Sound {
  /** Where in the video to begin. */
  from: number
  /** Where in the video the sound has its own beginning. */
  shift?: number
  /** Names the feature in the report of a failure. */
  moduleKey: ModuleKey
  /** The sound is at its end, cannot go on, or something else has silenced it. */
  onSilence: (reason: 'end' | 'failure' | 'other') => void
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
  private lastPosition = 0
  /** At how many looks in a row the picture has stood still. */
  private standing = 0
  private isJumping = false
  private isHeld = false
  private isStarting = false
  private holdSound: ((isHeld: boolean) => void) | null = null
  private turn = 0

  constructor(readonly controller: VLVideoPlayerController) {}

  /** Starts both. Answers whether the sound plays; null when something else has come between. */
  async play(sound: VLAudioItem, { from, shift = 0, moduleKey, onSilence }: Sound): Promise<boolean | null> {
    this.stop()
    const { controller, turn } = this
    const isOver = () => turn !== this.turn
    await controller.seekTo(from)
    if (isOver()) return null
    let hasFailed = false
    const output = VLAudioPlayer._getPlayerInstance()
    sound.position = from - shift
    const answer = await playSound(sound, moduleKey, () => {
      hasFailed = true
    })
    if (isOver()) return null
    if (answer !== 1 || hasFailed) return false
    const isSounding = () => VLAudioPlayer.shared.currentItem === sound && VLAudioPlayer.isPlaying
    if (!isSounding()) return null
    this.silence = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ item, type, value }) => {
      const isSilent = type === 'PlayerError' || (type === 'PlayerState' && value !== 'playing')
      if (item !== sound || !isSilent) return
      // It only waits for the picture, unless the pupil has left the app.
      if (this.isHeld && AppLifecycle.state === 'resumed') return
      this.stop()
      onSilence(type === 'PlayerError' ? 'failure' : value === 'completed' ? 'end' : 'other')
    })
    // It waits for a film that is slow to start.
    this.isStarting = true
    this.follow(
      () => shift + output.position,
      isHeld => void (isHeld ? output.pause() : output.resume()),
    )
    await controller.play()
    if (isOver()) return null
    this.isStarting = false
    // A film that cannot be shown is still heard.
    if (!controller.value.isPlaying) this.hold(false)
    return true
  }

  /**
   * Keeps the video where the clock is. What gives the time may be able to wait for a picture that stands still, as
   * while it loads.
   */
  follow(clock: () => number, hold: ((isHeld: boolean) => void) | null = null): void {
    clearInterval(this.ticking)
    this.lastPosition = this.controller.value.position
    this.standing = 0
    this.holdSound = hold
    this.ticking = setInterval(() => void this.look(clock), interval)
  }

  /** From now on the video runs alone. */
  stop(): void {
    this.turn += 1
    clearInterval(this.ticking)
    this.silence?.unsubscribe()
    this.silence = null
    this.isHeld = false
    this.isStarting = false
    void this.controller.setPlaybackSpeed(1)
  }

  /** Stops both, also a sound that is still on its way. */
  async pause(): Promise<void> {
    this.stop()
    await this.controller.pause()
    await VLAudioPlayer.pause()
  }

  private hold(isHeld: boolean) {
    if (!this.holdSound || isHeld === this.isHeld) return
    this.isHeld = isHeld
    this.holdSound(isHeld)
  }

  private async look(clock: () => number) {
    const { controller, lastPosition, isStarting } = this
    const { isPlaying, position } = controller.value
    if (!(isPlaying || isStarting) || this.isJumping) return
    this.lastPosition = position
    const stands = position === lastPosition
    this.standing = stands ? this.standing + 1 : 0
    this.hold(this.standing >= (isStarting ? 1 : certain))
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
