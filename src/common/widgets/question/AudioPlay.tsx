import styles from './AudioPlay.module.css'

interface AudioPlayProps {
  url: string
  isPlaying: boolean
  /** Gets 1, the kind of a sound that belongs to the step itself. */
  onTap: (kind: number, url: string) => void
}

/** The sound of a practice step. */
export function AudioPlay({ url, isPlaying, onTap }: AudioPlayProps) {
  const picture = isPlaying ? 'assets/images/phonetic/icon_play.gif' : 'assets/images/phonetic/icon_play.png'
  return (
    <button
      type="button"
      className={styles.play}
      aria-label={isPlaying ? '暂停' : '播放'}
      onClick={() => onTap(1, url)}
    >
      <img src={picture} alt="" />
    </button>
  )
}
