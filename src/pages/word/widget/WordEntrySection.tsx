import { type ReactNode, useState } from 'react'
import { asMap, type JsonMap, parseJson } from '@/platform/json.ts'
import styles from './WordEntrySection.module.css'

interface WordEntrySectionProps {
  title: string
  /** Stands before the entries. */
  head?: ReactNode
  /** A JSON text: the list of the entries. */
  list: string | null
  /** How many entries show while the section is folded. */
  foldedCount: number
  entry: (entry: JsonMap) => ReactNode
}

/** Null for what has nothing to show. */
function entriesOf(text: string | null): JsonMap[] | null {
  const list = parseJson(text ?? '')
  if (list === null || (Array.isArray(list) && list.length === 0)) return null
  return Array.isArray(list) ? list.map(each => asMap(each) ?? {}) : []
}

/** A part of a dictionary entry. It shows its first entries, and the others after a tap. */
export function WordEntrySection({ title, head, list, foldedCount, entry }: WordEntrySectionProps) {
  const [isExpanded, setExpanded] = useState(false)
  const entries = entriesOf(list)
  if (!entries) return null
  const shown = isExpanded ? entries : entries.slice(0, foldedCount)
  return (
    <section className={styles.section}>
      <h2>{title}</h2>
      {head}
      {shown.map((each, index) => (
        <div key={index} className={styles.entry}>
          {entry(each)}
        </div>
      ))}
      {entries.length > foldedCount && (
        <button
          type="button"
          aria-label={`${isExpanded ? '收起' : '显示更多'}${title}`}
          aria-expanded={isExpanded}
          className={styles.fold}
          onClick={() => setExpanded(!isExpanded)}
        >
          {isExpanded ? (
            <img src="assets/images/word/单词详情_收起.png" alt="" />
          ) : (
            <img src="assets/images/word/单词详情_显示更多.png" alt="" />
          )}
        </button>
      )}
    </section>
  )
}
