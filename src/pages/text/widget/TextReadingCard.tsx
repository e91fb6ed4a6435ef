import type { ReactNode } from 'react'
import styles from './TextReadingCard.module.css'

interface TextReadingCardProps {
  /** What is read. It scrolls when it is too long. */
  children: ReactNode
  /** How it was read; null until then. */
  result: ReactNode
  /** The way on, once there is a result. */
  next?: { text: string; onTap: () => void }
  control: ReactNode
}

/** One text on a card, with its scores and the control that records it. */
export function TextReadingCard({ children, result, next, control }: TextReadingCardProps) {
  return (
    <div className={styles.place}>
      <section className={styles.card}>
        <div className={styles.text}>{children}</div>
        {result && (
          <div className={styles.result} aria-live="polite">
            {result}
            {next && (
              <button type="button" className={styles.next} onClick={next.onTap}>
                {next.text}
              </button>
            )}
          </div>
        )}
      </section>
      {control}
    </div>
  )
}
