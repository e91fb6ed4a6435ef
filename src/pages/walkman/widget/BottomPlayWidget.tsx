import type { ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { WalkManMaterialAddPlayNum } from '@/common/events/WalkManMaterialAddPlayNum.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { WalkManCache } from '../model/cache/WalkManCache.ts'
import type { ListenReadMaterialList } from '../model/ListenReadMaterialList.ts'
import styles from './BottomPlayWidget.module.css'
import { MiniPlayerState } from './MiniPlayerState.ts'
import { PlayedRing } from './PlayedRing.tsx'

/** The player at the foot of the listening pages. */
export class BottomPlayWidget extends AppWidget {
  constructor(
    readonly cache: WalkManCache,
    options: AppWidgetOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new _BottomPlayWidgetState()
  }
}

class _BottomPlayWidgetState extends MiniPlayerState<BottomPlayWidget> {
  protected readonly waitsCovered = true

  protected override didAddPlayNum(material: ListenReadMaterialList): void {
    const playNum = (material.playNum ?? 0) + 1
    const albumId = this.cache.albumDetailsModel?.id ?? ''
    material.playNum = playNum
    EnentBusUtils.eventBus.fire(new WalkManMaterialAddPlayNum(playNum, material.id ?? '', albumId))
  }

  private readonly _open = () => {
    const { playingAudioItem, walkManPlayCache } = this.cache
    this._openPlayPage({ playingAudioItem, walkManPlayCache })
  }

  widgetOfContent(): ReactNode {
    const { albumDetailsModel, material } = this.cache
    const isPlaying = this.playerState === 'playing'
    return (
      <section className={styles.card} aria-label="随身听">
        <button type="button" className={styles.album} onClick={this._open}>
          <span className={styles.cover}>
            {ImageUtils.setNetWorkImage(albumDetailsModel?.coverPicture, {
              width: '100%',
              height: '100%',
              fit: 'cover',
            })}
          </span>
          <span className={styles.texts}>
            <b>{albumDetailsModel?.name}</b>
            <small>{material?.title}</small>
          </span>
        </button>
        <button
          type="button"
          className={styles.play}
          aria-label={isPlaying ? '暂停' : '播放'}
          onClick={this._play}
        >
          <PlayedRing share={this.progressController} />
          <img
            src={isPlaying ? 'assets/images/walkman/icon_play.png' : 'assets/images/walkman/icon_pause.png'}
            alt=""
          />
        </button>
      </section>
    )
  }
}
