import type { ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { VideoPlayProgressCacheUtils } from '@/common/cache/VideoPlayProgressCacheUtils.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { inTime } from '@/common/utils/inTime.ts'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import styles from './VideoPlayFillPage.module.css'
import type { VideoType } from './VideoType.ts'
import { VLPlayVideoItem } from './VLPlayVideoItem.ts'
import { VLVideoPlayerWidget } from './VLVideoPlayerWidget.tsx'

interface VideoPlayFillPageOptions extends AppWidgetOptions {
  /** Under both ids the position is kept. */
  id1?: string
  id2?: string
  /** Goes on where the pupil has stopped, which takes an `id1`. */
  savePosition?: boolean
  /** For a video whose position is not kept. */
  autoPlay?: boolean
  /** May come several times for one end. */
  onEnd?: (id1: string) => void
}

const nearEnd = 100
/** A host that is slow to store the position does not hold the pupil back. */
const storingTime = 1000

/** One video on a page of its own. */
export class VideoPlayFillPage extends AppWidget {
  constructor(
    readonly path: string,
    readonly type: VideoType,
    readonly options: VideoPlayFillPageOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new VideoPlayFillPageState()
  }
}

class VideoPlayFillPageState extends AppWidgetState<VideoPlayFillPage> {
  private readonly _userId = UserData.loggedUserData?.id ?? ''
  private _player: VLVideoPlayerWidget | null = null
  /** Before that the video stands at its beginning for another reason than that the pupil is there. */
  private _isRestored = false

  override initState(): void {
    super.initState()
    const { path, type, moduleKey } = this.widget
    const item = new VLPlayVideoItem(path, type)
    const { height, safeArea } = ScreenMetrics.current
    this._player = new VLVideoPlayerWidget(item, item.playerController, {
      showControls: true,
      maxHeight: height - safeArea.top - safeArea.bottom,
      moduleKey,
    })
    item.playerController.addListener(this._tellEnd)
    void this._start()
    const changes = AppLifecycle.changes.subscribe(state => {
      if (state === 'paused') void this._save()
    })
    this.vlAddStreamSubscription('lifecycle', changes)
  }

  private get _keepsPosition(): boolean {
    const { savePosition = false, id1 = '' } = this.widget.options
    return savePosition && id1 !== ''
  }

  private async _start() {
    const { id1 = '', id2 = '', autoPlay = false } = this.widget.options
    const controller = this._player?.controller
    if (this._keepsPosition) {
      const position = await VideoPlayProgressCacheUtils.queryProgress(this._userId, id1, id2)
      if (position > 0) await controller?.seekTo(position)
      this._isRestored = true
    } else if (!autoPlay) return
    if (this.mounted) await controller?.play()
  }

  private get _isAtEnd(): boolean {
    const { position, duration } = this._player?.controller.value ?? { position: 0, duration: 0 }
    return duration > 0 && position > 0 && duration - position <= nearEnd
  }

  private readonly _tellEnd = () => {
    const { id1 = '', onEnd } = this.widget.options
    if (this._isAtEnd) onEnd?.(id1)
  }

  private async _save() {
    const { id1 = '', id2 = '' } = this.widget.options
    const value = this._player?.controller.value
    if (!this._keepsPosition || !this._isRestored || !value) return
    // What was seen to its end begins anew.
    const position = this._isAtEnd ? 0 : value.position
    const stored = VideoPlayProgressCacheUtils.saveProgress(this._userId, id1, id2, position)
    await inTime(stored, storingTime)
  }

  private readonly _leave = async () => {
    await this._save()
    this.vlPop()
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, {
      backIcon: 'assets/images/public/icon_back_white.png',
      statusBarIconBrightness: 'light',
      onPressed: () => void this._leave(),
    })
    return (
      <VLWillPopScope onWillPop={() => this._save().then(() => true)}>
        <div className={styles.page}>
          {this._player?.toElement()}
          <div className={styles.bar}>{appBar}</div>
        </div>
      </VLWillPopScope>
    )
  }
}
