import type { MaterialPlayer } from '../player/MaterialPlayer.ts'
import styles from './PlayedBar.module.css'
import { usePlayedShare } from './usePlayedShare.ts'

/** A thin line that grows with what was played, from 0 to 1. */
export function PlayedBar({ player }: { player: MaterialPlayer }) {
  const value = usePlayedShare(player)
  return (
    <div className={styles.track} role="progressbar" aria-valuenow={Math.round(value * 100)}>
      <div className={styles.played} style={{ transform: `scaleX(${value})` }} />
    </div>
  )
}
