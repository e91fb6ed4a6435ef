import type { ReactNode } from 'react'
import styles from './WordQuizCard.module.css'

interface WordQuizCardProps {
  question: ReactNode
  /** What can be chosen or written. */
  children: ReactNode
  /** Stays below, above the keyboard. */
  footer?: ReactNode
}

/** One page of a quiz: what is asked, and below it the place for the answer. Scrolls when it is too long. */
export function WordQuizCard({ question, children, footer }: WordQuizCardProps) {
  return (
    <div className={styles.card}>
      <div className={styles.content}>
        <div className={styles.question}>{question}</div>
        <div className={styles.answers}>{children}</div>
      </div>
      {footer}
    </div>
  )
}
