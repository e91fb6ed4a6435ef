import type { CSSProperties, ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'
import { VideoFullScreenAdvancePage } from './VideoFullScreenAdvancePage.tsx'
import { VideoPlayerView } from './VideoPlayerView.tsx'
import type { VLPlayVideoItem } from './VLPlayVideoItem.ts'
import type { VLVideoPlayerController } from './VLVideoPlayerController.ts'

type ControllerAction = (controller: VLVideoPlayerController) => void

interface VLVideoPlayerWidgetOptions extends AppWidgetOptions {
  /** Without controls taps do nothing. */
  showControls?: boolean
  /** Takes the place of playing and pausing: for a silent video whose sound comes from the shared audio player. */
  onTapControl?: ControllerAction
  /** Takes the place of playing on after the progress was dragged. */
  onDragEnd?: ControllerAction
  /** Logical pixels; as wide as the screen when not given. */
  width?: number
  maxHeight?: CSSProperties['maxHeight']
}

/** A video in a page. It gives its controller back when the page is left, and keeps it when only the view goes. */
export class VLVideoPlayerWidget extends AppWidget {
  constructor(
    readonly item: VLPlayVideoItem,
    readonly controller: VLVideoPlayerController,
    readonly options: VLVideoPlayerWidgetOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new VLVideoPlayerWidgetState()
  }
}

class VLVideoPlayerWidgetState extends AppWidgetStateRouteAware<VLVideoPlayerWidget> {
  override initState(): void {
    super.initState()
    this._load()
    // Nobody sees a film in a hidden app.
    const changes = AppLifecycle.changes.subscribe(state => {
      if (state === 'paused') void this.widget.controller.pause()
    })
    this.vlAddStreamSubscription('lifecycle', changes)
  }

  override didUpdateWidget(old: VLVideoPlayerWidget): void {
    super.didUpdateWidget(old)
    if (old.controller !== this.widget.controller) this._load()
  }

  /** The view itself says when it fails. */
  private _load() {
    this.widget.controller.initialize().catch(() => {})
  }

  private readonly _tap = () => {
    const { controller, options } = this.widget
    if (options.onTapControl) options.onTapControl(controller)
    else void controller.playOrPause()
  }

  private readonly _openFullScreen = () => {
    const { controller, options, moduleKey } = this.widget
    const { onTapControl } = options
    void new VideoFullScreenAdvancePage(controller, { onTapControl, moduleKey }).beingPush(this.context)
  }

  override build(): ReactNode {
    const { item, controller, options } = this.widget
    const { showControls = false, onDragEnd, width, maxHeight } = options
    return (
      <VideoPlayerView
        controller={controller}
        size={{ width, maxHeight }}
        onTap={showControls ? this._tap : null}
        showProgress={showControls && item.bottomProgress}
        onDragEnd={onDragEnd}
        onFullScreen={item.allowFullScreen ? this._openFullScreen : null}
      />
    )
  }

  override didDisappear(isPop: boolean): void {
    if (isPop) void this.widget.controller.pause()
    super.didDisappear(isPop)
  }

  override dispose(): void {
    const { controller } = this.widget
    // A page can also be taken away from under another one.
    if (this.context.route?.isActive === false) void controller.dispose()
    else if (controller.value.isPlaying) void controller.pause()
    super.dispose()
  }
}
