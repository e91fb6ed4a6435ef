import { StringUtils } from '@/common/utils/StringUtils.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import styles from './PlayListRow.module.css'

interface PlayListRowProps {
  number: number
  title: string | null
  playNum: number | null
  /** Seconds. */
  duration: number | null
  /** In percent; null when nothing is known. */
  heard: number | null
  isPlaying: boolean
  onTap: () => void
}

/** A material of a play list. */
export function PlayListRow({ number, title, playNum, duration, heard, isPlaying, onTap }: PlayListRowProps) {
  return (
    <button
      type="button"
      className={`${styles.row} ${isPlaying ? styles.playing : ''}`}
      aria-current={isPlaying}
      onClick={onTap}
    >
      <span className={styles.number}>
        {isPlaying ? <img src="assets/images/walkman/gif_play.gif" alt="正在播放" /> : number}
      </span>
      <span className={styles.texts}>
        <span className={styles.title}>{title}</span>
        <span className={styles.notes}>
          <img
            src={isPlaying ? 'assets/images/walkman/播放数_蓝.png' : 'assets/images/walkman/播放数_灰.png'}
            alt="播放"
          />
          {StringUtils.unitConversion(playNum)}
          <img
            src={
              isPlaying
                ? 'assets/images/walkman/icon_time_blue.png'
                : 'assets/images/walkman/icon_time_gray.png'
            }
            alt="时长"
          />
          {VLString.formatTime(duration ?? 0)}
        </span>
      </span>
      {!isPlaying && heard !== null && (
        <span className={heard === 100 ? styles.done : styles.heard}>
          {heard === 100 ? '已播完' : `已播${heard}%`}
        </span>
      )}
    </button>
  )
}
