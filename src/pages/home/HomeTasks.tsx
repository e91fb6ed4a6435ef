import type { ReactNode } from 'react'
import styles from './HomeTasks.module.css'
import { NoTasks } from './task/NoTasks.tsx'

/** The first tasks of a kind, one below the other. */
export function HomeTasks({ cards, emptyText }: { cards: readonly ReactNode[]; emptyText: string }) {
  if (cards.length === 0)
    return (
      <NoHomeTasks>
        <NoTasks text={emptyText} />
      </NoHomeTasks>
    )
  return <div className={styles.cards}>{cards}</div>
}

/** Around what stands in their place. */
export function NoHomeTasks({ children }: { children: ReactNode }) {
  return <div className={styles.none}>{children}</div>
}
