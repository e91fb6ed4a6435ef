import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { ListenAndReadTheText_BookModel } from './models/ListenAndReadTheText_BookModel.ts'
import type { ListenAndReadTheText_BookUnitModel } from './models/ListenAndReadTheText_BookUnitModel.ts'
import styles from './UnitHead.module.css'

interface UnitHeadProps {
  book: ListenAndReadTheText_BookModel
  unit: ListenAndReadTheText_BookUnitModel
  onChange: () => void
}

/** The unit whose texts are listed, and the way to another one. */
export function UnitHead({ book, unit, onChange }: UnitHeadProps) {
  return (
    <section className={styles.card}>
      <div className={styles.cover}>
        {ImageUtils.setNetWorkImage(book.coverPicture, { width: '100%', height: '100%', fit: 'cover' })}
      </div>
      <div className={styles.texts}>
        <h2>{book.showName}</h2>
        <p>{unit.name ?? unit.shortName}</p>
      </div>
      <button type="button" className={styles.change} onClick={onChange}>
        <img src="assets/images/public/icon_change_write_12.png" alt="" />
        更换
      </button>
    </section>
  )
}
