import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { AlbumPlayer } from '../player/AlbumPlayer.ts'
import { listening } from '../player/listening.ts'
import styles from './BottomPlayWidget.module.css'
import { MiniPlayerState } from './MiniPlayerState.ts'
import { PlayedRing } from './PlayedRing.tsx'

/** The player at the foot of the listening pages. It is there when something plays as the page comes into view. */
export class BottomPlayWidget extends AppWidget {
  createState() {
    return new _BottomPlayWidgetState()
  }
}

class _BottomPlayWidgetState extends MiniPlayerState<BottomPlayWidget> {
  override didAppear(isPush: boolean): void {
    super.didAppear(isPush)
    this.follow(listening.player?.isGoingOn ? listening.player : null)
  }

  protected widgetOf(player: AlbumPlayer): ReactNode {
    const { albumDetailsModel, playerState, title } = player
    const isPlaying = playerState === 'playing'
    return (
      <section className={styles.card} aria-label="随身听">
        <button type="button" className={styles.album} onClick={this._open}>
          <span className={styles.cover}>{ImageUtils.fill(albumDetailsModel.coverPicture)}</span>
          <span className={styles.texts}>
            <b>{albumDetailsModel.name}</b>
            <small>{title}</small>
          </span>
        </button>
        <button
          type="button"
          className={styles.play}
          aria-label={isPlaying ? '暂停' : '播放'}
          onClick={() => player.playOrPause()}
        >
          <PlayedRing player={player} />
          <img
            src={isPlaying ? 'assets/images/walkman/icon_play.png' : 'assets/images/walkman/icon_pause.png'}
            alt=""
          />
        </button>
      </section>
    )
  }
}
