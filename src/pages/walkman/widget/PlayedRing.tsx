import type { MaterialPlayer } from '../player/MaterialPlayer.ts'
import styles from './PlayedRing.module.css'
import { usePlayedShare } from './usePlayedShare.ts'

/** A ring that closes with what was played, from 0 to 1. */
export function PlayedRing({ player }: { player: MaterialPlayer }) {
  const value = usePlayedShare(player)
  return (
    <svg className={styles.ring} viewBox="0 0 40 40" aria-hidden="true">
      <circle className={styles.track} cx="20" cy="20" r="19" />
      <circle cx="20" cy="20" r="19" pathLength="1" strokeDasharray={`${value} 1`} />
    </svg>
  )
}
