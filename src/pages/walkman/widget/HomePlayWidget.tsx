import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { WalkMan } from '@/common/events/WalkMan.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { AlbumPlayer } from '../player/AlbumPlayer.ts'
import styles from './HomePlayWidget.module.css'
import { MiniPlayerState } from './MiniPlayerState.ts'
import { PlayedBar } from './PlayedBar.tsx'

/** The small player that floats over the tabs. */
export class HomePlayWidget extends AppWidget {
  constructor(readonly player: AlbumPlayer) {
    super()
  }

  createState() {
    return new _HomePlayWidgetState()
  }
}

class _HomePlayWidgetState extends MiniPlayerState<HomePlayWidget> {
  /** What is about to open belongs to the listening player, whose sound goes on. */
  private isListeningEntry = false

  override initState(): void {
    super.initState()
    this.follow(this.widget.player)
    vlAddEventBusListen(this, WalkMan, 'walkMan', () => {
      this.isListeningEntry = true
    })
  }

  override didUpdateWidget(old: HomePlayWidget): void {
    super.didUpdateWidget(old)
    this.follow(this.widget.player)
  }

  override didDisappear(isPop: boolean): void {
    if (!isPop && !this.isListeningEntry) this.widget.player.pause()
    this.isListeningEntry = false
    super.didDisappear(isPop)
  }

  private readonly _openPage = () => {
    this.isListeningEntry = true
    this._open()
  }

  protected widgetOf(player: AlbumPlayer): ReactNode {
    const isPlaying = player.playerState === 'playing'
    const cover = ImageUtils.fill(player.albumDetailsModel.coverPicture)
    return (
      <section className={styles.card} aria-label="随身听">
        <button
          type="button"
          className={styles.cover}
          aria-label={player.title || '随身听'}
          onClick={this._openPage}
        >
          {cover}
        </button>
        <PlayedBar player={player} />
        <div className={styles.controls}>
          <button type="button" aria-label={isPlaying ? '暂停' : '播放'} onClick={() => player.playOrPause()}>
            <img
              src={
                isPlaying
                  ? 'assets/images/public/icon_play_white_30.png'
                  : 'assets/images/public/icon_pause_white_30.png'
              }
              alt=""
            />
          </button>
          <button type="button" aria-label="关闭" onClick={() => player.end()}>
            <img src="assets/images/public/icon_close.png" alt="" />
          </button>
        </div>
      </section>
    )
  }
}
