import type { BehaviorSubject } from 'rxjs'
import { useLatest } from '@/toolkit/useLatest.ts'
import styles from './PlayedBar.module.css'

/** A thin line that grows with what was played, from 0 to 1. */
export function PlayedBar({ share }: { share: BehaviorSubject<number> }) {
  const value = useLatest(share)
  return (
    <div className={styles.track} role="progressbar" aria-valuenow={Math.round(value * 100)}>
      <div className={styles.played} style={{ transform: `scaleX(${value})` }} />
    </div>
  )
}
