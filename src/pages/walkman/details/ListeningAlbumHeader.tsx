import { DateUtil } from '@/common/utils/data/DateUtil.ts'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { AlbumDetailsModel } from '../model/AlbumDetailsModel.ts'
import styles from './ListeningAlbumHeader.module.css'

interface ListeningAlbumHeaderProps {
  album: AlbumDetailsModel
  isSubscribed: boolean
  onSubscribe: () => void
}

/** The album with its counts, and the button to subscribe to it. */
export function ListeningAlbumHeader({ album, isSubscribed, onSubscribe }: ListeningAlbumHeaderProps) {
  const { coverPicture, name, onlineTime, playNum, subscribeNum } = album
  return (
    <header className={styles.header}>
      <div className={styles.cover}>{ImageUtils.fill(coverPicture)}</div>
      <div className={styles.texts}>
        <h1>{name}</h1>
        <time>{DateUtil.transformDateString(onlineTime, { transformDateFormat: 'yyyy-MM-dd' })}</time>
        <div className={styles.foot}>
          <Count
            icon="assets/images/walkman/播放数_白_50.png"
            label="播放量"
            value={Math.trunc(playNum ?? 0)}
          />
          <Count icon="assets/images/walkman/订阅数_白_50.png" label="订阅量" value={subscribeNum ?? 0} />
        </div>
      </div>
      <button
        type="button"
        className={`${styles.subscribe} ${isSubscribed ? styles.subscribed : ''}`}
        onClick={onSubscribe}
      >
        <img src="assets/images/walkman/矩形.png" alt="" className={styles.edge} />
        <span>
          <img
            src={isSubscribed ? 'assets/images/walkman/订阅数_橙.png' : 'assets/images/walkman/订阅数_灰.png'}
            alt=""
          />
          {isSubscribed ? '已订阅' : '订阅'}
        </span>
      </button>
    </header>
  )
}

const Count = ({ icon, label, value }: { icon: string; label: string; value: number }) => (
  <div className={styles.count}>
    <b>{StringUtils.unitConversion(value)}</b>
    <span>
      <img src={icon} alt="" />
      {label}
    </span>
  </div>
)
