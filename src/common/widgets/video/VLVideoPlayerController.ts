import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { VideoOutput, type VideoSource, type VideoValue } from '@/platform/VideoOutput.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { ChangeNotifier } from '@/toolkit/ChangeNotifier.ts'

/** The player of one video. Times are milliseconds. */
export class VLVideoPlayerController extends ChangeNotifier {
  /** What the host's audio session must be fit for: "PlayAndRecord" or "Playback". */
  audioSessionMode = 'PlayAndRecord'
  private readonly output: VideoOutput
  private isDisposed = false
  private turn = 0

  constructor(source: VideoSource) {
    super()
    this.output = new VideoOutput(source, () => this.notifyListeners())
  }

  get value(): VideoValue {
    return this.output.value
  }

  get isAtEnd(): boolean {
    const { duration, position, isPlaying } = this.value
    return duration > 0 && position >= duration && !isPlaying
  }

  /** Rejects when the video cannot be loaded. */
  initialize(): Promise<void> {
    return this.output.initialize()
  }

  /** Loads a video that has failed or does not come once more. */
  retry(): Promise<void> {
    return this.output.retry()
  }

  /** For another player of the same file, which would wait for the same request. */
  letGo(): void {
    this.output.letGo()
  }

  /** What a tap on the video does. */
  playOrPause(): Promise<void> {
    return this.value.isPlaying ? this.pause() : this.play()
  }

  async play(): Promise<void> {
    this.turn += 1
    const { turn } = this
    await VLMethodChannel.shared.audioSessionChangePlayMode(this.audioSessionMode)
    if (turn === this.turn) await this.output.play()
  }

  pause(): Promise<void> {
    this.turn += 1
    return this.output.pause()
  }

  seekTo(position: number): Promise<void> {
    return this.output.seekTo(position)
  }

  setVolume(volume: number): Promise<void> {
    return this.output.setVolume(volume)
  }

  setPlaybackSpeed(speed: number): Promise<void> {
    return this.output.setPlaybackSpeed(speed)
  }

  /** Shows the picture in the place, which gives it back with the action that it gets. */
  show(place: HTMLElement): () => void {
    return this.output.show(place)
  }

  async dispose(): Promise<void> {
    if (this.isDisposed) return
    this.isDisposed = true
    this.turn += 1
    try {
      await this.output.dispose()
    } catch (error) {
      // It can be tried again.
      this.isDisposed = false
      throw error
    }
    VLLog.d('VLVideoPlayerController', 'VLVideoPlayerController.disposed')
  }
}
