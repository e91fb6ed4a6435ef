import styles from './SectionTitle.module.css'

interface SectionTitleProps {
  title: string
  /** Adds the way to all that the section has. */
  onTapAll?: () => void
}

export function SectionTitle({ title, onTapAll }: SectionTitleProps) {
  return (
    <div className={styles.head}>
      <h2 className={styles.title}>{title}</h2>
      {onTapAll && (
        <button type="button" className={styles.all} onClick={onTapAll}>
          全部
          <img src="assets/images/public/icon_next_black.png" alt="" />
        </button>
      )}
    </div>
  )
}
