import type { ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { SystemSettings } from '@/platform/SystemSettings.ts'
import { VelmoState } from '@/plugins/base_kit/base/extension/VelmoState.ts'
import { PageRoute } from '@/toolkit/Route.ts'
import { VideoFullScreenView } from './VideoFullScreenView.tsx'
import type { VLVideoPlayerController } from './VLVideoPlayerController.ts'

interface VideoFullScreenAdvancePageOptions extends AppWidgetOptions {
  /** For a silent video whose page plays the sound: takes the place of playing and pausing. */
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
    return new PageRoute(() => this.toElement(), {
      settings: this.vlBaseSettings,
      animated: false,
      isPart: true,
    })
  }
}

class VideoFullScreenAdvancePageState extends AppWidgetState<VideoFullScreenAdvancePage> {
  override initState(): void {
    super.initState()
    VelmoState.setHorizontal(this).catch(() => {})
    SystemSettings.showSystemBars(false).catch(() => {})
  }

  private readonly _playOrPause = () => {
    const { controller, options } = this.widget
    if (options.onTapControl) options.onTapControl(controller)
    else void controller.playOrPause()
  }

  override build(): ReactNode {
    const { controller, options } = this.widget
    return (
      <VideoFullScreenView
        controller={controller}
        canSeek={!options.onTapControl}
        onBack={() => this.vlPop()}
        onPlayOrPause={this._playOrPause}
      />
    )
  }

  override dispose(): void {
    VelmoState.setVertical(this).catch(() => {})
    SystemSettings.showSystemBars(true).catch(() => {})
    super.dispose()
  }
}
