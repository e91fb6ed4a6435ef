import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import styles from './MenuCard.module.css'

export interface MenuRow {
  title: string
  icon: string
  onTap: () => void
}

/** Ways on, one below the other. */
export const MenuCard = ({ rows }: { rows: readonly MenuRow[] }) => (
  <nav className={styles.card}>
    {rows.map(({ title, icon, onTap }) => (
      <button key={title} type="button" className={styles.row} onClick={onTap}>
        <InlinePicture src={icon} className={styles.icon} />
        <span className={styles.title}>{title}</span>
        <InlinePicture src="assets/images/public/icon_next_gray.png" className={styles.arrow} />
      </button>
    ))}
  </nav>
)
