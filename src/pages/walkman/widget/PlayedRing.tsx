import type { BehaviorSubject } from 'rxjs'
import { useLatest } from '@/toolkit/useLatest.ts'
import styles from './PlayedRing.module.css'

/** A ring that closes with what was played, from 0 to 1. */
export function PlayedRing({ share }: { share: BehaviorSubject<number> }) {
  const value = useLatest(share)
  return (
    <svg className={styles.ring} viewBox="0 0 40 40" aria-hidden="true">
      <circle className={styles.track} cx="20" cy="20" r="19" />
      <circle cx="20" cy="20" r="19" pathLength="1" strokeDasharray={`${value} 1`} />
    </svg>
  )
}
