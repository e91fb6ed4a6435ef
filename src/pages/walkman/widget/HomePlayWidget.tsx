import type { ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { WalkMan } from '@/common/events/WalkMan.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { WalkManCache } from '../model/cache/WalkManCache.ts'
import styles from './HomePlayWidget.module.css'
import { MiniPlayerState } from './MiniPlayerState.ts'
import { PlayedBar } from './PlayedBar.tsx'

/** The small player that floats over the tabs. */
export class HomePlayWidget extends AppWidget {
  constructor(
    readonly cache: WalkManCache,
    readonly onHide: () => void,
    options: AppWidgetOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new _HomePlayWidgetState()
  }
}

class _HomePlayWidgetState extends MiniPlayerState<HomePlayWidget> {
  protected readonly waitsCovered = false
  /** The home tab is about to open the listening player, over which the sound goes on. */
  private isListeningEntry = false

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, WalkMan, 'walkMan', () => {
      this.isListeningEntry = true
    })
  }

  override didDisappear(isPop: boolean): void {
    if (!isPop && !this.isListeningEntry) this._fallSilent()
    this.isListeningEntry = false
    super.didDisappear(isPop)
  }

  /** Leaves the player to the sounds of the next screen, which have a speed of their own. */
  private _fallSilent() {
    void VLAudioPlayer.pause()
    void VLAudioPlayer._getPlayerInstance().setPlaybackRate(1)
    this._changeState('paused')
  }

  private readonly _close = () => {
    void VLAudioPlayer.release()
    this.widget.onHide()
  }

  widgetOfContent(): ReactNode {
    const { albumDetailsModel, material } = this.cache
    const isPlaying = this.playerState === 'playing'
    const cover = ImageUtils.setNetWorkImage(albumDetailsModel?.coverPicture, {
      width: '100%',
      height: '100%',
      fit: 'cover',
    })
    return (
      <section className={styles.card} aria-label="随身听">
        <button
          type="button"
          className={styles.cover}
          aria-label={material?.title ?? '随身听'}
          onClick={() => this._openPlayPage()}
        >
          {cover}
        </button>
        <PlayedBar share={this.progressController} />
        <div className={styles.controls}>
          <button type="button" aria-label={isPlaying ? '暂停' : '播放'} onClick={this._play}>
            <img
              src={
                isPlaying
                  ? 'assets/images/public/icon_play_white_30.png'
                  : 'assets/images/public/icon_pause_white_30.png'
              }
              alt=""
            />
          </button>
          <button type="button" aria-label="关闭" onClick={this._close}>
            <img src="assets/images/public/icon_close.png" alt="" />
          </button>
        </div>
      </section>
    )
  }
}
