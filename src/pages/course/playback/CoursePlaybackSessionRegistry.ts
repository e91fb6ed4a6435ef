import type { CourseCatalogModel } from '../model/CourseCatalogModel.ts'
import { CourseLessonSource } from './CourseLessonSource.ts'
import { CoursePlaybackSession } from './CoursePlaybackSession.ts'

interface Entry {
  session: CoursePlaybackSession
  /** The pages that use it. */
  users: number
  ending: Promise<boolean> | null
}

/** The one session of each course that is open. Whoever has obtained it gives it back. */
export class CoursePlaybackSessionRegistry {
  static readonly instance = new CoursePlaybackSessionRegistry()
  private readonly entries = new Map<string, Entry>()

  /** The session of the pupil's course. One that is about to end has ended before. */
  async obtain(
    courseId: string,
    lessons: readonly CourseCatalogModel[],
    userId: string,
  ): Promise<CoursePlaybackSession> {
    const id = courseId.trim()
    if (!id) throw new Error('课程 ID 不能为空')
    await this.entries.get(id)?.ending
    const known = this.entries.get(id)
    if (known && known.session.lessonSource.userId !== userId) {
      // Another pupil's lesson and place are none of this one's.
      this.entries.delete(id)
      void known.session.release()
    }
    const entry = this.entries.get(id) ?? this.open(id, new CourseLessonSource(lessons, userId))
    entry.users += 1
    return entry.session
  }

  /**
   * Ends the session unless another page has obtained it too. Answers false when its player is still there; releasing
   * the session tries that again.
   */
  async giveBack(session: CoursePlaybackSession): Promise<boolean> {
    const entry = this.entries.get(session.courseId)
    if (entry?.session !== session) return session.release()
    entry.users -= 1
    if (entry.users > 0) return true
    entry.ending ??= session.release().finally(() => {
      entry.ending = null
    })
    return entry.ending
  }

  private open(id: string, source: CourseLessonSource): Entry {
    const forget = (session: CoursePlaybackSession) => {
      if (this.entries.get(id)?.session === session) this.entries.delete(id)
    }
    const entry = { session: new CoursePlaybackSession(id, source, forget), users: 0, ending: null }
    this.entries.set(id, entry)
    return entry
  }
}
