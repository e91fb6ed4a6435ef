import { inTime } from '@/common/utils/inTime.ts'
import type { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import type { VLVideoPlayerController } from '@/common/widgets/video/VLVideoPlayerController.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { PlaybackSpeed } from './CoursePlaybackState.ts'

/** Milliseconds that a video may take to load, and to load and get to its place. */
const loadingTime = 10_000
const readyTime = 12_000

/** How a stream begins. Times are milliseconds. */
export interface StreamStart {
  position: number
  /** With less than this after the position the lesson was watched to its end, and begins anew. */
  leastLeft: number
  speed: PlaybackSpeed
}

/**
 * The player of one stream of a lesson. Its commands never fail and never wait for the network: what becomes of them
 * shows in its value, of whose changes `onChange` hears.
 */
export class CourseVideoControllerAdapter {
  readonly controller: VLVideoPlayerController
  status: 'loading' | 'ready' | 'invalidated' | 'released' = 'loading'
  onChange = () => {}
  /** It is to play, and the host or the network has yet to let it. */
  private start: object | null = null

  constructor(resource: VLPlayVideoItem) {
    this.controller = resource.createPlayerController()
    this.controller.addListener(this.watch)
  }

  get isPlaying(): boolean {
    return this.start !== null || this.controller.value.isPlaying
  }

  get isAtEnd(): boolean {
    return this.start === null && this.controller.isAtEnd
  }

  /** Answers whether the video is there, at the position and the speed. */
  async initialize(start: StreamStart): Promise<boolean> {
    try {
      if (!(await inTime(this.load(start), readyTime))) throw new Error('It takes too long')
      if (this.status === 'loading') this.status = 'ready'
    } catch (error) {
      this.invalidate(error)
    }
    return this.status === 'ready'
  }

  play(): void {
    const start = {}
    this.start = start
    this.controller
      .play()
      .catch(error => this.invalidate(error))
      .finally(() => {
        if (this.start !== start) return
        this.start = null
        this.watch()
      })
  }

  pause(): void {
    this.start = null
    this.controller.pause().catch(error => this.invalidate(error))
  }

  seekTo(position: number): void {
    this.controller.seekTo(position).catch(error => this.invalidate(error))
  }

  setPlaybackSpeed(speed: PlaybackSpeed): void {
    this.controller.setPlaybackSpeed(speed).catch(error => this.invalidate(error))
  }

  /** Answers whether the player is gone. One that is not can be released again. */
  async release(): Promise<boolean> {
    if (this.status === 'released') return true
    this.status = 'invalidated'
    this.controller.removeListener(this.watch)
    try {
      await this.controller.dispose()
      this.status = 'released'
    } catch (error) {
      this.log(error)
    }
    return this.status === 'released'
  }

  private async load({ position, leastLeft, speed }: StreamStart) {
    const { controller } = this
    if (
      !(await inTime(
        controller.initialize().then(() => true),
        loadingTime,
      ))
    )
      return false
    const { isInitialized, hasPicture, duration } = controller.value
    if (!isInitialized || !hasPicture) throw new Error('Nothing to see')
    await controller.setPlaybackSpeed(speed)
    const isOver = duration > 0 && position > duration - leastLeft
    if (position > 0 && !isOver) await controller.seekTo(position)
    return true
  }

  private readonly watch = () => {
    const { errorDescription, isPlaying } = this.controller.value
    if (isPlaying) this.start = null
    if (errorDescription !== null) this.invalidate(errorDescription)
    else if (this.status === 'ready') this.onChange()
  }

  /** From now on it takes no commands. */
  private invalidate(reason: unknown) {
    if (this.status !== 'loading' && this.status !== 'ready') return
    this.log(reason)
    this.status = 'invalidated'
    this.onChange()
  }

  private log(reason: unknown) {
    VLLog.w('CourseVideoControllerAdapter', String(reason))
  }
}
