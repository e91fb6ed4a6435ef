import { Subscription } from 'rxjs'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { AppLifecycle, type AppLifecycleState } from '@/toolkit/AppLifecycle.ts'
import { ChangeNotifier } from '@/toolkit/ChangeNotifier.ts'
import type { CourseCatalogModel } from '../model/CourseCatalogModel.ts'
import { CourseVideoProgressCache } from '../model/CourseVideoProgressCache.ts'
import type { CoursePlaybackSession } from './CoursePlaybackSession.ts'
import { CoursePlaybackSessionRegistry } from './CoursePlaybackSessionRegistry.ts'
import type { LessonVisit } from './LessonVisit.ts'
import { PlayReporter } from './PlayReporter.ts'
import { ProgressRecorder } from './ProgressRecorder.ts'

/** What is sent when a lesson begins to play. */
export interface PlayReport {
  userId: string
  appCourseId: string
  catalogId: string
}

/**
 * A pupil's visit to the films of a course, from the tap on a lesson until they leave: what plays, how far they have
 * watched it and what the server hears of it.
 */
export class CourseViewing extends ChangeNotifier {
  readonly progress: CourseVideoProgressCache
  /** Null until there is one, and when there can be none. */
  session: CoursePlaybackSession | null = null
  isPreparing = true
  isEnrolled: boolean
  hasLeft = false
  /** Tells the server, as soon as there is a page to do so. Rejects when it has not taken it. */
  report: ((report: PlayReport) => Promise<unknown>) | null = null
  private readonly recorder: ProgressRecorder
  private readonly reporter: PlayReporter
  private readonly life = new Subscription()
  private starting: Promise<void> | null = null
  private leaving: Promise<boolean> | null = null

  constructor(private readonly visit: LessonVisit) {
    super()
    this.isEnrolled = visit.isEnrolled
    this.progress = visit.progress ?? new CourseVideoProgressCache(visit.courseId)
    this.recorder = new ProgressRecorder(this.progress)
    this.reporter = new PlayReporter(async catalogId => {
      const { courseId: appCourseId, lessonSource } = this.session ?? {}
      const userId = lessonSource?.userId
      if (appCourseId && userId) await this.report?.({ userId, appCourseId, catalogId })
    })
  }

  /** The one that the pupil has in mind. */
  get lesson(): CourseCatalogModel | null {
    return this.session?.wishedLesson ?? this.firstLesson
  }

  private get firstLesson(): CourseCatalogModel | null {
    const source = this.session?.lessonSource
    return source?.lessonForId(this.visit.lessonId) ?? source?.lessons[0] ?? null
  }

  /** Plays the lesson of the visit where the pupil has stopped it. Ends when it plays, or when it does not come. */
  start(): Promise<void> {
    this.starting ??= this.begin()
    return this.starting
  }

  /** Plays a lesson of the catalogue. Gives what the pupil has to know when it does not come. */
  async select(lesson: CourseCatalogModel): Promise<string | null> {
    const { session } = this
    if (!session) return null
    this.recorder.flush()
    const isPlaying = await session.selectLesson(lesson.id)
    const { error } = session.state
    const isTold = isPlaying || this.hasLeft || error?.lessonId !== lesson.id.trim()
    return isTold ? null : error.message
  }

  /**
   * Stores how far the pupil is and ends what plays, both at once. Answers whether the player is gone; when not, it can
   * be tried again.
   */
  leave(): Promise<boolean> {
    this.recorder.flush()
    this.leaving ??= this.end().then(isGone => {
      if (!isGone) this.leaving = null
      return isGone
    })
    return this.leaving
  }

  dispose(): void {
    void this.leave()
    this.life.unsubscribe()
    this.session?.removeListener(this.follow)
  }

  private async begin() {
    const { courseId, lessons } = this.visit
    const registry = CoursePlaybackSessionRegistry.instance
    void VLAudioPlayer.pause()
    try {
      if (!this.progress.isLoaded) await this.progress.load()
      const userId = UserData.loggedUserData?.id.trim() ?? ''
      const session = await registry.obtain(courseId, lessons, userId)
      if (this.hasLeft) void registry.giveBack(session)
      else this.open(session)
    } catch (error) {
      VLLog.e('CourseViewing', String(error))
    }
    this.isPreparing = false
    this.notifyListeners()
    const { firstLesson } = this
    const selected = firstLesson && this.select(firstLesson)
    // After the lesson, which must not play when the pupil has gone to another app before it could begin.
    this.life.add(AppLifecycle.changes.subscribe(this.rest))
    await selected
  }

  private open(session: CoursePlaybackSession) {
    this.session = session
    session.bounds = {
      startOf: ({ id }) => (this.isEnrolled ? (this.progress.progresses.get(id.trim())?.positionMs ?? 0) : 0),
      endOf: ({ freeDuration }) => (this.isEnrolled ? Number.POSITIVE_INFINITY : freeDuration * 1000),
    }
    session.addListener(this.follow)
  }

  private readonly rest = (app: AppLifecycleState) => {
    if (app === 'resumed') return
    void this.session?.pause()
    this.recorder.flush()
  }

  private readonly follow = () => {
    if (!this.session) return
    const { state } = this.session
    this.recorder.capture(state)
    if (this.report) this.reporter.follow(state)
    this.notifyListeners()
  }

  private async end(): Promise<boolean> {
    const { session, hasLeft } = this
    this.hasLeft = true
    if (!session) return true
    return hasLeft ? session.release() : CoursePlaybackSessionRegistry.instance.giveBack(session)
  }
}
