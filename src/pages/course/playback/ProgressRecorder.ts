import type { CourseVideoProgressCache } from '../model/CourseVideoProgressCache.ts'
import type { CoursePlaybackState } from './CoursePlaybackState.ts'

/** Milliseconds from one write to the next while a lesson plays. */
const interval = 3000

/** Notes how far the pupil watches each lesson. */
export class ProgressRecorder {
  /** What it was told last. */
  private lessonId: string | null = null
  private position = 0
  /** One that is only shown keeps what is known of it. */
  private hasPlayed = false
  private wasPlaying = false
  private lastFlushAt = Number.NEGATIVE_INFINITY
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(private readonly cache: CourseVideoProgressCache) {}

  capture({ currentLessonId: lessonId, position, duration, playbackState }: CoursePlaybackState): void {
    const isPlaying = playbackState === 'playing'
    const hasStopped = this.wasPlaying && !isPlaying
    this.wasPlaying = isPlaying
    const isSame = lessonId === this.lessonId
    // Until it moves it only is to play: the network or the system may not let it.
    const hasMoved = isSame && isPlaying && position !== this.position
    this.hasPlayed = playbackState === 'ended' || hasMoved || (isSame && this.hasPlayed)
    this.lessonId = lessonId
    this.position = position
    if (!lessonId || !this.hasPlayed) return
    const before = this.cache.progresses.get(lessonId)
    const isAtEnd = playbackState === 'ended' || (duration > 0 && position >= duration)
    const completed = isAtEnd || before?.completed === true
    if (before?.positionMs !== position || before.completed !== completed)
      this.cache.update({ lessonId, positionMs: position, lastPlayedAtMs: Date.now(), completed })
    else if (!hasStopped) return
    if (hasStopped || completed !== before?.completed) this.flush()
    else
      this.timer ??= setTimeout(
        () => this.flush(),
        Math.max(0, this.lastFlushAt + interval - performance.now()),
      )
  }

  /** Stores everything until now. */
  flush(): void {
    clearTimeout(this.timer)
    this.timer = undefined
    this.lastFlushAt = performance.now()
    void this.cache.flush()
  }
}
