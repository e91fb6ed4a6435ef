import { ListView } from '@/toolkit/ListView.tsx'
import type { PageContents } from '../model/PageContents.ts'
import type { WordGroup } from '../utils/groupByDay.ts'
import { WordBookItem } from './WordBookItem.tsx'
import styles from './WordBookRows.module.css'

interface WordBookRowsProps {
  groups: readonly WordGroup[]
  onFamiliar?: (word: PageContents) => void
  onTakenOut?: (word: PageContents) => void
}

const nothing = () => {}

/** One card for each group of words, however many words there are. */
export function WordBookRows({ groups, onFamiliar = nothing, onTakenOut = nothing }: WordBookRowsProps) {
  const rows = groups.flatMap(({ day, words }) =>
    words.map((word, index) => ({
      word,
      day: index === 0 ? day : null,
      isFirst: index === 0,
      isLast: index === words.length - 1,
    })),
  )
  return (
    <div className={styles.rows}>
      <ListView
        itemCount={rows.length}
        itemBuilder={index => {
          const row = rows[index]
          if (!row) return null
          const { word, day, isFirst, isLast } = row
          return (
            <div key={word.wordId}>
              {day && (
                <h2 className={styles.day}>
                  <img src="assets/images/word/单词本_时间.png" alt="" />
                  {day}
                </h2>
              )}
              <div className={`${styles.row} ${isFirst ? styles.first : ''} ${isLast ? styles.last : ''}`}>
                <WordBookItem word={word} onFamiliar={onFamiliar} onTakenOut={onTakenOut} />
              </div>
            </div>
          )
        }}
      />
    </div>
  )
}
