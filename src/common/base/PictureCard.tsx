import type { ReactNode } from 'react'
import styles from './PictureCard.module.css'

interface PictureCardProps {
  title: string | null
  children: ReactNode
  /** Stands under the card. */
  below: ReactNode
}

/** The content of a page with a picture at its top: a card with a title that reaches into the picture. */
export function PictureCard({ title, children, below }: PictureCardProps) {
  return (
    <div className={styles.page}>
      <section className={styles.card}>
        <h1 className={styles.title}>{title}</h1>
        {children}
      </section>
      <div className={styles.below}>{below}</div>
    </div>
  )
}
