import type { CoursePlaybackState } from './CoursePlaybackState.ts'

/** Tells the server once that a lesson is watched: when it begins, and again when it begins anew after its end. */
export class PlayReporter {
  private lessonId: string | null = null
  private isReported = false
  private wasPlaying = false
  private isReporting = false

  /** The report rejects when the server has not taken it; the next start then tells it. */
  constructor(private readonly report: (lessonId: string) => Promise<unknown>) {}

  follow({ currentLessonId, playbackState }: CoursePlaybackState): void {
    if (currentLessonId !== this.lessonId || playbackState === 'ended') {
      this.isReported = false
      this.wasPlaying = false
    }
    this.lessonId = currentLessonId
    const isPlaying = playbackState === 'playing'
    const hasStarted = isPlaying && !this.wasPlaying
    this.wasPlaying = isPlaying
    if (hasStarted && currentLessonId && !this.isReported && !this.isReporting)
      void this.send(currentLessonId)
  }

  private async send(lessonId: string) {
    this.isReporting = true
    try {
      await this.report(lessonId)
      if (lessonId === this.lessonId) this.isReported = true
    } catch {
      // What the server says to a refusal shows already.
    }
    this.isReporting = false
  }
}
