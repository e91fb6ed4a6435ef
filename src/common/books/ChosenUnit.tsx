import type { ReactNode } from 'react'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import styles from './ChosenUnit.module.css'

interface ChosenUnitProps {
  book: { coverPicture: string | null; showName: string | null } | null
  unit: { name: string | null; shortName: string | null } | null
  onChange: () => void
  /** Stands below the names. */
  children?: ReactNode
}

/** The unit that is practised, and the way to another one. */
export function ChosenUnit({ book, unit, onChange, children }: ChosenUnitProps) {
  const cover = ImageUtils.fill(book?.coverPicture)
  return (
    <section className={styles.card}>
      <div className={styles.cover}>{cover}</div>
      <div className={styles.texts}>
        <h2>{book?.showName}</h2>
        <p>{unit?.name ?? unit?.shortName}</p>
        {children}
      </div>
      <button type="button" className={styles.change} onClick={onChange}>
        <img src="assets/images/public/icon_change_write_12.png" alt="" />
        更换
      </button>
    </section>
  )
}
