import type { ReactNode } from 'react'
import styles from './CoverCard.module.css'

interface CoverCardProps {
  cover: ReactNode
  title: string | null
  /** Under the title. */
  children: ReactNode
  /** The last line. */
  foot: ReactNode
  onTap: () => void
  /** Lies in the corner, beside the title. */
  action?: ReactNode
}

/** A row of a list with a cover on its left. */
export const CoverCard = ({ cover, title, children, foot, onTap, action }: CoverCardProps) => (
  <div className={styles.card}>
    <button type="button" className={styles.open} onClick={onTap}>
      <span className={styles.cover}>{cover}</span>
      <span className={styles.texts}>
        <b className={action ? styles.narrow : undefined}>{title}</b>
        {children}
        <small>{foot}</small>
      </span>
    </button>
    <div className={styles.action}>{action}</div>
  </div>
)
