import type { CourseVideoProgressCache } from '../model/CourseVideoProgressCache.ts'
import type { CoursePlaybackState } from './CoursePlaybackState.ts'

/** Milliseconds from one write to the next while a lesson plays. */
const interval = 3000

/** Notes how far the pupil watches each lesson. */
export class ProgressRecorder {
  /** The lesson that has been seen playing: one that is only shown keeps what is known of it. */
  private playedId: string | null = null
  private wasPlaying = false
  private lastFlushAt = Number.NEGATIVE_INFINITY
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(private readonly cache: CourseVideoProgressCache) {}

  capture({ currentLessonId: lessonId, position, duration, playbackState }: CoursePlaybackState): void {
    const isPlaying = playbackState === 'playing'
    const hasStopped = this.wasPlaying && !isPlaying
    this.wasPlaying = isPlaying
    if (isPlaying || playbackState === 'ended') this.playedId = lessonId
    if (!lessonId || lessonId !== this.playedId) return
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
