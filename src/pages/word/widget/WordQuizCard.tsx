import type { ReactNode } from 'react'
import styles from './WordQuizCard.module.css'

interface WordQuizCardProps {
  question: ReactNode
  /** The options. */
  children: ReactNode
}

/** One page of a choice quiz: what is asked, and below it what can be chosen. Scrolls when it is too long. */
export function WordQuizCard({ question, children }: WordQuizCardProps) {
  return (
    <div className={styles.card}>
      <div className={styles.question}>{question}</div>
      <div className={styles.answers}>{children}</div>
    </div>
  )
}
