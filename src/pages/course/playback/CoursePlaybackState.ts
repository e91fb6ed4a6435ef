import { decimalText } from '@/plugins/base_kit/base/utils/decimalText.ts'

/** Where a session is: "ready" has a player that takes commands. */
export type CoursePlaybackControllerPhase =
  /** Nothing has been asked for yet. */
  | 'idle'
  /** There are no lessons. */
  | 'unavailable'
  /** The first lesson loads. */
  | 'initializing'
  /** Another lesson loads, or another stream of the same one. The player before it goes on meanwhile. */
  | 'switching'
  | 'ready'
  | 'failed'
  | 'released'

/** What the pupil sees of the player. */
export type CoursePlaybackPlaybackState = 'idle' | 'playing' | 'paused' | 'ended'

const messages = {
  initializationFailed: '视频初始化失败',
  lessonSwitchFailed: '课时切换失败',
  playbackCommandFailed: '播放操作失败',
  releaseFailed: '播放器释放失败',
  orientationFailed: '全屏方向设置失败',
}

export type CoursePlaybackErrorType = keyof typeof messages

export class CoursePlaybackError {
  constructor(
    readonly type: CoursePlaybackErrorType,
    /** The lesson that it is about. */
    readonly lessonId: string | null,
    /** For the pupil. */
    readonly message: string = messages[type],
  ) {}

  /** Whether it stays until what it tells of has been mended, whatever plays meanwhile. */
  get isLasting(): boolean {
    return this.type === 'orientationFailed' || this.type === 'releaseFailed'
  }
}

export const playbackSpeeds = [0.5, 0.75, 1, 1.25, 1.5, 2] as const

export type PlaybackSpeed = (typeof playbackSpeeds)[number]

/** "1.0x", "0.75x" */
export const formatSpeed = (speed: PlaybackSpeed): string => `${decimalText(speed)}x`

/** What a session tells the screens. A change makes another one. */
export interface CoursePlaybackState {
  readonly controllerPhase: CoursePlaybackControllerPhase
  /** The lesson that is loaded. */
  readonly currentLessonId: string | null
  /** Milliseconds, as is the duration. */
  readonly position: number
  readonly duration: number
  readonly playbackState: CoursePlaybackPlaybackState
  readonly speed: PlaybackSpeed
  readonly error: CoursePlaybackError | null
}
