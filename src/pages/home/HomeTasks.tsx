import type { ReactNode } from 'react'
import styles from './HomeTasks.module.css'
import { NoTasks } from './NoTasks.tsx'

/** The first tasks of a kind, one below the other. */
export function HomeTasks({ cards, emptyText }: { cards: readonly ReactNode[]; emptyText: string }) {
  if (cards.length === 0) return <NoTasks text={emptyText} />
  return <div className={styles.cards}>{cards}</div>
}
