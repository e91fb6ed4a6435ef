import type { ReactNode } from 'react'
import { EmptyView } from '@/common/widgets/EmptyView.tsx'
import styles from './HomeTasks.module.css'

const failure = <EmptyView text="加载失败，请下拉刷新" picture="assets/images/error/ic_request_error.png" />

/** The first tasks of a kind, one below the other; null where they could not be had. */
export function HomeTasks({ cards, empty }: { cards: readonly ReactNode[] | null; empty: ReactNode }) {
  if (!cards) return <NoHomeTasks>{failure}</NoHomeTasks>
  if (cards.length === 0) return <NoHomeTasks>{empty}</NoHomeTasks>
  return <div className={styles.cards}>{cards}</div>
}

/** Around what stands in their place. */
export function NoHomeTasks({ children }: { children: ReactNode }) {
  return <div className={styles.none}>{children}</div>
}
