import { WordExamType } from '@/pages/enum/WordExamType.ts'
import { ScoreTextSpan } from '@/plugins/base_kit/base/extension/ScoreTextSpan.tsx'
import { ListView } from '@/toolkit/ListView.tsx'
import type { WordPracticeRecordData } from '../model/WordPracticeRecordData.ts'
import styles from './WordPracticeRecordTable.module.css'

interface Column {
  type: WordExamType
  title: readonly [string, string]
  of(record: WordPracticeRecordData): number | null
  /** The result is a score, and not 0 for right. */
  isScore?: boolean
}

const columns: readonly Column[] = [
  { type: WordExamType.wordRead, title: ['朗读', '单词'], of: ({ reading }) => reading, isScore: true },
  {
    type: WordExamType.wordSymbols,
    title: ['识读', '音标'],
    of: ({ readingPron }) => readingPron,
    isScore: true,
  },
  {
    type: WordExamType.wordLookAndChoiceMeanings,
    title: ['看词', '选义'],
    of: ({ paraphraseChoice }) => paraphraseChoice,
  },
  { type: WordExamType.wordLookAndChoice, title: ['看义', '选词'], of: ({ wordChoice }) => wordChoice },
  {
    type: WordExamType.wordListenAndChoiceMeanings,
    title: ['听词', '选义'],
    of: ({ listenParaphraseChoice }) => listenParaphraseChoice,
  },
  { type: WordExamType.wordListenAndWrite, title: ['听音', '拼写'], of: ({ wordSpell }) => wordSpell },
]

function Result({ value, isScore }: { value: number | null; isScore: boolean | undefined }) {
  if (value === null) return <span className={styles.none}>-</span>
  if (isScore) return ScoreTextSpan(`${value.toFixed(1)}分`, value, 14)
  return value === 0 ? (
    <img src="assets/images/word/单词练习记录_对.png" alt="正确" className={styles.mark} />
  ) : (
    <img src="assets/images/word/单词练习记录_错.png" alt="错误" className={styles.mark} />
  )
}

/** A table of its own, so that only the rows near the view have to be there. */
const Row = ({ record }: { record: WordPracticeRecordData }) => (
  <table className={styles.table}>
    <tbody>
      <tr>
        <th scope="row">
          <span className={styles.word}>{record.wordName}</span>
        </th>
        {columns.map(({ type, of, isScore }) => (
          <td key={type.value}>
            <Result value={of(record)} isScore={isScore} />
          </td>
        ))}
      </tr>
    </tbody>
  </table>
)

interface WordPracticeRecordTableProps {
  records: readonly WordPracticeRecordData[]
  /** How many words there are altogether. */
  total: number
  /** Whether each column that was sorted goes up. */
  sorted: ReadonlyMap<WordExamType, boolean>
  onSort: (type: WordExamType) => void
}

function SortIcon({ ascending }: { ascending: boolean | undefined }) {
  if (ascending === undefined) return <img src="assets/images/word/单词练习记录_无序.png" alt="" />
  return ascending ? (
    <img src="assets/images/word/单词练习记录_升序.png" alt="升序" />
  ) : (
    <img src="assets/images/word/单词练习记录_降序.png" alt="降序" />
  )
}

/** One row a word. The words stay in place while their results scroll sideways. */
export function WordPracticeRecordTable(props: WordPracticeRecordTableProps) {
  const { records, total, sorted, onSort } = props
  return (
    <div className={styles.frame}>
      <div className={styles.rows}>
        <table className={styles.table}>
          <thead>
            <tr>
              <th scope="col">
                单词
                <br />
                {total}
              </th>
              {columns.map(({ type, title: [first, second] }) => (
                <th key={type.value} scope="col">
                  <button type="button" className={styles.head} onClick={() => onSort(type)}>
                    <span>
                      {first}
                      <br />
                      {second}
                    </span>
                    <SortIcon ascending={sorted.get(type)} />
                  </button>
                </th>
              ))}
            </tr>
          </thead>
        </table>
        <ListView
          itemCount={records.length}
          itemBuilder={index => {
            const record = records[index]
            return record && <Row record={record} />
          }}
        />
      </div>
    </div>
  )
}
