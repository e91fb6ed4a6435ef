import type { ReactNode } from 'react'
import styles from './CountedCard.module.css'

interface CountedCardProps {
  title: string
  count: number
  most: number
  children: ReactNode
}

/** A part of a feedback, with how much of it there is. */
export const CountedCard = ({ title, count, most, children }: CountedCardProps) => (
  <section className={styles.card}>
    <header className={styles.head}>
      <h2>{title}</h2>
      <span>
        {count}/{most}
      </span>
    </header>
    {children}
  </section>
)
