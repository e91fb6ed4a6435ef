import type { ReactNode } from 'react'
import styles from './HomeTasks.module.css'

/** The first tasks of a kind, one below the other. */
export function HomeTasks({ cards, empty }: { cards: readonly ReactNode[]; empty: ReactNode }) {
  if (cards.length === 0) return <NoHomeTasks>{empty}</NoHomeTasks>
  return <div className={styles.cards}>{cards}</div>
}

/** Around what stands in their place. */
export function NoHomeTasks({ children }: { children: ReactNode }) {
  return <div className={styles.none}>{children}</div>
}
