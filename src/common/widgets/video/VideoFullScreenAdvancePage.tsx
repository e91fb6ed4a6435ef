import type { ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { SystemSettings } from '@/platform/SystemSettings.ts'
import { VelmoState } from '@/plugins/base_kit/base/extension/VelmoState.ts'
import { PageRoute } from '@/toolkit/Route.ts'
import { VideoFullScreenView } from './VideoFullScreenView.tsx'
import type { VLVideoPlayerController } from './VLVideoPlayerController.ts'

interface VideoFullScreenAdvancePageOptions extends AppWidgetOptions {
  closeAtEnd?: boolean
  pauseOnLeave?: boolean
  /** For a silent video whose sound the shared audio player has loaded. */
  driveAudioPlayer?: boolean
  /** For a silent video whose page loads and plays the sound itself: takes the place of playing and pausing. */
  onTapControl?: ((controller: VLVideoPlayerController) => void) | undefined
}

/** A video that already plays elsewhere, on the whole screen of a phone held sideways. */
export class VideoFullScreenAdvancePage extends AppWidget {
  constructor(
    readonly controller: VLVideoPlayerController,
    readonly options: VideoFullScreenAdvancePageOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new VideoFullScreenAdvancePageState()
  }

  /** The screen turns in the same moment, which is motion enough. */
  override get vlPushedRoute(): PageRoute {
    return new PageRoute(() => this.toElement(), { settings: this.vlBaseSettings, animated: false })
  }
}

class VideoFullScreenAdvancePageState extends AppWidgetState<VideoFullScreenAdvancePage> {
  override initState(): void {
    super.initState()
    this.widget.controller.addListener(this._closeAtEnd)
    VelmoState.setHorizontal(this).catch(() => {})
    SystemSettings.showSystemBars(false).catch(() => {})
  }

  private readonly _closeAtEnd = () => {
    const { controller, options } = this.widget
    if (options.closeAtEnd && controller.isAtEnd && this.context.route?.isCurrent) this.vlPop()
  }

  private readonly _playOrPause = async () => {
    const { controller, options } = this.widget
    if (options.onTapControl) {
      options.onTapControl(controller)
      return
    }
    if (options.driveAudioPlayer) {
      if (controller.value.isPlaying) await VLAudioPlayer.pause()
      else await this._resumeAudio()
    }
    await controller.playOrPause()
  }

  private async _resumeAudio() {
    const { controller } = this.widget
    const audio = VLAudioPlayer._getPlayerInstance()
    // A sound that was stopped, and not only paused, would begin anew.
    if (!VLAudioPlayer.isPause) await audio.seek(controller.isAtEnd ? 0 : controller.value.position)
    await audio.resume()
  }

  override build(): ReactNode {
    const { controller, options } = this.widget
    return (
      <VideoFullScreenView
        controller={controller}
        canSeek={!options.driveAudioPlayer && !options.onTapControl}
        onBack={() => this.vlPop()}
        onPlayOrPause={() => void this._playOrPause()}
      />
    )
  }

  override dispose(): void {
    const { controller, options } = this.widget
    controller.removeListener(this._closeAtEnd)
    if (options.pauseOnLeave) void controller.pause()
    VelmoState.setVertical(this).catch(() => {})
    SystemSettings.showSystemBars(true).catch(() => {})
    super.dispose()
  }
}
