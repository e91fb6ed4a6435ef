import type { VLVideoPlayerController } from '@/common/widgets/video/VLVideoPlayerController.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { ChangeNotifier } from '@/toolkit/ChangeNotifier.ts'
import type { CourseCatalogModel } from '../model/CourseCatalogModel.ts'
import { CourseVodPlayInfoException } from '../model/CourseVodPlayInfoException.ts'
import type { CourseLessonSource } from './CourseLessonSource.ts'
import {
  type CoursePlaybackControllerPhase,
  CoursePlaybackError,
  type CoursePlaybackState,
  type PlaybackSpeed,
} from './CoursePlaybackState.ts'
import type { CourseVideoControllerAdapter } from './CourseVideoControllerAdapter.ts'
import { findStream, type Stream, type StreamWish } from './findStream.ts'

/** A stream that has kept the pupil waiting for so many milliseconds gives way to the next one. */
const stallPatience = 6000
/** A film that jumps by so many milliseconds looks wrong. */
const noticeable = 1000

/** What a pupil may see of a lesson. Times are milliseconds. */
export interface LessonBounds {
  /** Where they go on. */
  startOf(lesson: CourseCatalogModel): number
  /** Where it stops for those who have not enrolled. */
  endOf(lesson: CourseCatalogModel): number
}

/** A lesson, or another stream of it, that is on its way. */
interface Load {
  lessonId: string
  isFirst: boolean
  over: AbortController
}

interface LoadOptions extends Pick<StreamWish, 'from' | 'triesAll'> {
  /** By itself it goes on as the player before it does. */
  plays?: boolean
}

/**
 * Plays the lessons of one course, with one player. Screens show its `state` and give it commands, which run one after
 * another, never fail, and answer whether they were done.
 */
export class CoursePlaybackSession extends ChangeNotifier {
  state: CoursePlaybackState = {
    controllerPhase: 'idle',
    currentLessonId: null,
    position: 0,
    duration: 0,
    playbackState: 'idle',
    speed: 1,
    error: null,
  }
  bounds: LessonBounds = { startOf: () => 0, endOf: () => Number.POSITIVE_INFINITY }
  private _adapter: CourseVideoControllerAdapter | null = null
  private _resourceIndex = 0
  private _load: Load | null = null
  private _hasBegun = false
  /** Loads that have failed until now. */
  private _failures = 0
  /** The lesson that the pupil has chosen and not got. Once there is another one, a failure ends the wish. */
  private _wishedId: string | null = null
  /** Goes up with every lesson that is chosen: only the last one counts. */
  private _requestSequence = 0
  private _commandTail: Promise<unknown> = Promise.resolve()
  /** Runs from the moment at which the player waits for the network until it no longer does. */
  private _bufferingWatchdog: ReturnType<typeof setTimeout> | null = null
  /** Players that could not be given back yet. */
  private readonly _retiredAdapters = new Set<CourseVideoControllerAdapter>()
  private _releasing = false
  private _isReleased = false

  constructor(
    readonly courseId: string,
    readonly lessonSource: CourseLessonSource,
    private readonly onReleased: (session: CoursePlaybackSession) => void = () => {},
  ) {
    super()
    this._publish()
  }

  /** What draws the picture. */
  get controller(): VLVideoPlayerController | null {
    return this._adapter?.controller ?? null
  }

  get currentLesson(): CourseCatalogModel | null {
    return this.lessonSource.lessonForId(this.state.currentLessonId)
  }

  /** The one that the pupil has in mind: what they have chosen, from the tap on, else the current one. */
  get wishedLesson(): CourseCatalogModel | null {
    return this.lessonSource.lessonForId(this._wishedId) ?? this.currentLesson
  }

  /** Whether a lesson is on its way. */
  get isLoading(): boolean {
    const { controllerPhase: phase } = this.state
    return phase === 'initializing' || phase === 'switching'
  }

  /** Whether the pupil has seen all that they may see of the lesson. */
  get isAtLimit(): boolean {
    const { currentLesson: lesson, state } = this
    return lesson !== null && state.position >= this.bounds.endOf(lesson)
  }

  /** Whether the pupil needs `retryInitialization` to go on: the player has failed, or waits for the network in vain. */
  get canReload(): boolean {
    const { controllerPhase: phase, error, currentLessonId } = this.state
    const isStuck = error?.type === 'lessonSwitchFailed' && error.lessonId === currentLessonId
    return phase === 'failed' || (phase === 'ready' && isStuck)
  }

  /** Without a player it gets one first. */
  play(): Promise<boolean> {
    const { _failures: known } = this
    return this._enqueue(() => this._play(known))
  }

  /** What sounds stops at once; a lesson that is on its way then waits for the pupil. */
  pause(): Promise<boolean> {
    this._adapter?.pause()
    return this._enqueue(() => this._command(adapter => adapter.pause()))
  }

  togglePlayback(): Promise<boolean> {
    const { _failures: known } = this
    return this._enqueue(() =>
      this.state.playbackState === 'playing' ? this._command(adapter => adapter.pause()) : this._play(known),
    )
  }

  seekTo(position: number): Promise<boolean> {
    return this._enqueue(() => this._command(adapter => adapter.seekTo(Math.max(0, position))))
  }

  /** Also holds for every later lesson. */
  setPlaybackSpeed(speed: PlaybackSpeed): Promise<boolean> {
    return this._enqueue(async () => {
      this._publish({ speed })
      this._adapter?.setPlaybackSpeed(speed)
      return true
    })
  }

  /** Answers true when the lesson plays; false also when the pupil has chosen another one since. */
  selectLesson(lessonId: string): Promise<boolean> {
    const id = lessonId.trim()
    const lesson = this.lessonSource.lessonForId(id)
    if (lesson) this._wishedId = id
    const answer = this._request(id, () => lesson)
    this._publish()
    return answer
  }

  nextLesson(): Promise<boolean> {
    return this._request(null, () => this.lessonSource.nextPlayableLesson(this.state.currentLessonId))
  }

  /** Loads the lesson afresh where it was, beginning with another stream than the one that has failed. */
  retryInitialization(): Promise<boolean> {
    const { _failures: known } = this
    return this._enqueue(() => (this.canReload ? this._loadWished(known, true) : this._play(known)))
  }

  reportOrientationError(): void {
    this._publish({ error: new CoursePlaybackError('orientationFailed', this.state.currentLessonId) })
  }

  clearOrientationError(): void {
    if (this.state.error?.type === 'orientationFailed') this._publish({ error: null })
  }

  /** Ends whatever plays or loads, at once. Answers whether all players are gone; when not, it can be tried again. */
  release(): Promise<boolean> {
    this._releasing = true
    this._load?.over.abort()
    this._adapter?.pause()
    const released = this._commandTail.then(() => this._release())
    this._commandTail = released
    return released
  }

  private _enqueue(action: () => Promise<boolean>): Promise<boolean> {
    const done = this._commandTail
      .then(() => !this._releasing && action())
      .catch(error => {
        VLLog.e('CoursePlaybackSession', String(error))
        return false
      })
    this._commandTail = done
    return done
  }

  /** The phase follows from what there is, so that no command can leave a wrong one behind. */
  private get _controllerPhase(): CoursePlaybackControllerPhase {
    if (this._isReleased) return 'released'
    if (this._load) return this._load.isFirst ? 'initializing' : 'switching'
    if (this._adapter?.status === 'ready') return 'ready'
    if (this.lessonSource.lessons.length === 0) return 'unavailable'
    return this._hasBegun ? 'failed' : 'idle'
  }

  private _publish(changes: Partial<CoursePlaybackState> = {}) {
    const controllerPhase = this._controllerPhase
    this.state = { ...this.state, ...changes, controllerPhase }
    if (controllerPhase === 'failed' && this.state.playbackState === 'playing')
      this.state = { ...this.state, playbackState: 'paused' }
    this.notifyListeners()
  }

  private async _command(run: (adapter: CourseVideoControllerAdapter) => void): Promise<boolean> {
    const { _adapter: adapter } = this
    if (adapter?.status !== 'ready') return false
    run(adapter)
    if (!this.state.error?.isLasting) this._publish({ error: null })
    // What waits for the network gets its time anew, since nothing tells the pupil any more that it has failed.
    this._stopWatchdog()
    this._follow()
    return true
  }

  private async _play(known = this._failures): Promise<boolean> {
    if (this._adapter?.status !== 'ready' && !(await this._loadWished(known, false))) return false
    if (this.isAtLimit) return false
    return this._command(adapter => adapter.play())
  }

  private _request(id: string | null, find: () => CourseCatalogModel | null): Promise<boolean> {
    this._requestSequence += 1
    const { _requestSequence: request, _failures: known } = this
    // A second tap on the lesson that is on its way does not begin it anew.
    if (this._load && this._load.lessonId !== id) this._load.over.abort()
    return this._enqueue(async () => {
      if (request !== this._requestSequence) return false
      const lesson = find()
      if (!lesson) {
        if (id !== null) this._publish({ error: new CoursePlaybackError('lessonSwitchFailed', id) })
        return false
      }
      const isCurrent = lesson.id.trim() === this.state.currentLessonId
      this._wishedId = isCurrent ? null : lesson.id.trim()
      return isCurrent ? this._play(known) : this._loadWished(known, true)
    })
  }

  /**
   * Loads the lesson that the pupil has chosen last, the current one or the first. Whoever asked while another load ran
   * that has failed since gets no second one: the pupil would wait as long again before they hear of it.
   */
  private async _loadWished(known: number, plays: boolean): Promise<boolean> {
    if (known !== this._failures) return false
    const lesson = this.wishedLesson ?? this.lessonSource.lessons[0]
    if (!lesson) return false
    const isCurrent = lesson === this.currentLesson
    return this._loadLesson(lesson, { plays, triesAll: true, from: isCurrent ? this._resourceIndex + 1 : 0 })
  }

  /** The player before it stays until the new one is ready to take its place. */
  private async _loadLesson(lesson: CourseCatalogModel, options: LoadOptions): Promise<boolean> {
    const lessonId = lesson.id.trim()
    const { currentLessonId, position } = this.state
    const load: Load = { lessonId, isFirst: currentLessonId === null, over: new AbortController() }
    const isCurrent = lessonId === currentLessonId
    const start = isCurrent ? position : this.bounds.startOf(lesson)
    this._load = load
    this._hasBegun = true
    this._publish({ error: null })
    let found: Stream
    try {
      const { signal } = load.over
      const leastLeft = isCurrent ? 0 : noticeable
      const wish = { lesson, position: start, leastLeft, speed: this.state.speed, ...options }
      found = await findStream(this.lessonSource, wish, signal, this._retire)
      if (signal.aborted) void this._retire(found.adapter)
      signal.throwIfAborted()
    } catch (error) {
      this._load = null
      if (load.over.signal.aborted) this._giveUp()
      else this._fail(load, error)
      return false
    }
    this._load = null
    const { plays = this.state.playbackState === 'playing' } = options
    this._commit(lessonId, found, plays)
    return !plays || found.adapter.isPlaying
  }

  /** The pupil has chosen another lesson, or left: the player before it gets its time anew. */
  private _giveUp() {
    this._publish()
    this._stopWatchdog()
    this._follow()
  }

  private _fail({ lessonId, isFirst }: Load, error: unknown) {
    this._failures += 1
    if (!isFirst && this._wishedId === lessonId) this._wishedId = null
    const type = isFirst ? 'initializationFailed' : 'lessonSwitchFailed'
    const message = error instanceof CourseVodPlayInfoException ? error.message : undefined
    this._publish({ error: new CoursePlaybackError(type, lessonId, message) })
    // A player that waits for the network gets its turn, unless nothing better has been found for it just now.
    if (lessonId !== this.state.currentLessonId) this._stopWatchdog()
    if (this._adapter?.status === 'ready') this._follow()
  }

  private _commit(currentLessonId: string, { adapter, index }: Stream, plays: boolean) {
    const { _adapter: old, state } = this
    let { position } = adapter.controller.value
    // The player before it may have gone on with the same lesson meanwhile.
    if (currentLessonId === state.currentLessonId && state.position > position + noticeable) {
      position = state.position
      adapter.seekTo(position)
    }
    this._adapter = adapter
    this._resourceIndex = index
    if (this._wishedId === currentLessonId) this._wishedId = null
    this._stopWatchdog()
    if (old) void this._retire(old)
    adapter.onChange = this._follow
    // What is wrong by now has come up while the lesson was on its way: a phone that does not turn.
    this.state = { ...state, currentLessonId, position }
    // Before the screens hear of it, whose work would keep the first picture waiting.
    if (plays && !this.isAtLimit) adapter.play()
    this._follow()
  }

  /** Shows what the player does, also while another one is on its way. */
  private readonly _follow = () => {
    const { _adapter: adapter, state } = this
    if (!adapter || this._isReleased) return
    if (adapter.status !== 'ready') {
      this._stopWatchdog()
      const error = new CoursePlaybackError('playbackCommandFailed', state.currentLessonId)
      this._publish(this._load || this._releasing ? {} : { error })
      return
    }
    const { isPlaying, isAtEnd } = adapter
    const { position, duration, isBuffering } = adapter.controller.value
    const playbackState = isAtEnd ? 'ended' : isPlaying ? 'playing' : 'paused'
    const isMended = playbackState === 'playing' && !isBuffering && this.canReload
    this._publish({ position, duration, playbackState, ...(isMended && { error: null }) })
    if (!isPlaying || !isBuffering) this._stopWatchdog()
    else this._bufferingWatchdog ??= setTimeout(() => void this._downgrade(adapter), stallPatience)
    if (isPlaying && this.isAtLimit) adapter.pause()
  }

  private _stopWatchdog() {
    clearTimeout(this._bufferingWatchdog ?? undefined)
    this._bufferingWatchdog = null
  }

  /** The next stream takes the place of one that has come to a halt. */
  private _downgrade(stalled: CourseVideoControllerAdapter): Promise<boolean> {
    return this._enqueue(async () => {
      const { currentLesson: lesson } = this
      if (!lesson || stalled !== this._adapter || !this._bufferingWatchdog) return false
      return this._loadLesson(lesson, { from: this._resourceIndex + 1 })
    })
  }

  private async _release(): Promise<boolean> {
    if (this._isReleased) return true
    this._releasing = true
    this._stopWatchdog()
    const players = new Set([...this._retiredAdapters, ...(this._adapter ? [this._adapter] : [])])
    await Promise.all([...players].map(player => this._retire(player)))
    if (this._retiredAdapters.size > 0) {
      this._releasing = false
      this._publish({ error: new CoursePlaybackError('releaseFailed', this.state.currentLessonId) })
      return false
    }
    this._isReleased = true
    this._adapter = null
    this._publish({ error: null })
    this.onReleased(this)
    return true
  }

  private readonly _retire = async (adapter: CourseVideoControllerAdapter) => {
    this._retiredAdapters.add(adapter)
    if (await adapter.release()) this._retiredAdapters.delete(adapter)
  }
}
