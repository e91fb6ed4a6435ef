import type { Subscription } from 'rxjs'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'

/**
 * Ends the listening after a while. It goes by a clock that no change of the phone's date moves. That clock rests while
 * the phone sleeps, which a phone that plays never does.
 */
export class SleepTimer {
  private end: number | null = null
  private timer: ReturnType<typeof setTimeout> | undefined
  private lifecycle: Subscription | undefined
  /** The difference of both clocks as the app was hidden. */
  private hiddenAt: number | null = null

  constructor(private readonly onEnd: () => void) {}

  /** Null while it does not run. */
  get secondsLeft(): number | null {
    return this.end === null ? null : Math.max(0, Math.round((this.end - performance.now()) / 1000))
  }

  /** Takes the place of a time that runs. */
  start(seconds: number): void {
    this.stop()
    this.endAt(performance.now() + seconds * 1000)
    this.lifecycle = AppLifecycle.changes.subscribe(state => {
      if (state === 'resumed') this.wake()
      else this.hiddenAt = Date.now() - performance.now()
    })
  }

  stop(): void {
    clearTimeout(this.timer)
    this.lifecycle?.unsubscribe()
    this.hiddenAt = null
    this.end = null
  }

  /** For a hidden page, whose own timers may come a minute late. */
  check(): void {
    if (this.end !== null && performance.now() >= this.end) this.finish()
  }

  private endAt(time: number) {
    clearTimeout(this.timer)
    this.end = time
    this.timer = setTimeout(() => this.finish(), time - performance.now())
  }

  /** A silent phone may have slept meanwhile. */
  private wake() {
    if (this.end === null || this.hiddenAt === null) return
    const slept = Date.now() - performance.now() - this.hiddenAt
    this.hiddenAt = null
    if (slept > 0 && !VLAudioPlayer.isPlaying) this.endAt(this.end - slept)
  }

  private finish() {
    this.stop()
    this.onEnd()
  }
}
