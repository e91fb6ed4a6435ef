import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { WordBookModelV2 } from '../model/WordBookModelV2.ts'
import type { WordUnitModel } from '../model/WordUnitModel.ts'
import styles from './WordPracticeHeader.module.css'

interface WordPracticeHeaderProps {
  book: WordBookModelV2 | null
  unit: WordUnitModel | null
  showWordCount: boolean
  onChangeUnit: () => void
  onWords: () => void
  onRecord: () => void
}

/** The unit whose words are practised. */
export function WordPracticeHeader(props: WordPracticeHeaderProps) {
  const { book, unit } = props
  const cover = ImageUtils.setNetWorkImage(book?.coverPicture, {
    width: '100%',
    height: '100%',
    fit: 'cover',
  })
  return (
    <section className={styles.card}>
      <div className={styles.cover}>{book?.coverPicture && cover}</div>
      <div className={styles.texts}>
        <h2 className={styles.book}>{book?.showName}</h2>
        <p className={styles.unit}>{unit?.name ?? unit?.shortName}</p>
        <div className={styles.controls}>
          {props.showWordCount && (
            <button type="button" className={styles.words} onClick={props.onWords}>
              {unit?.wordCount}词<span className={styles.divider} />
              查看词表
              <img src="assets/images/public/icon_right_orange_30.png" alt="" />
            </button>
          )}
          <button type="button" className={styles.record} onClick={props.onRecord}>
            <img src="assets/images/word/icon_time_bcak.png" alt="" />
            训练记录
          </button>
        </div>
      </div>
      <button type="button" className={styles.change} onClick={props.onChangeUnit}>
        <img src="assets/images/public/icon_change_write_12.png" alt="" />
        更换
      </button>
    </section>
  )
}
