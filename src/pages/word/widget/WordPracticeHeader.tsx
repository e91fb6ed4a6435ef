import { ChosenUnit } from '@/common/books/ChosenUnit.tsx'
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
  return (
    <div className={styles.header}>
      <ChosenUnit book={book} unit={unit} onChange={props.onChangeUnit}>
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
      </ChosenUnit>
    </div>
  )
}
