import { asMap, type JsonMap } from '@/platform/json.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { WordEntrySection } from './WordEntrySection.tsx'
import styles from './WordEntrySections.module.css'

const textOf = (entry: JsonMap, key = 'key') => String(entry[key] ?? '')

const listOf = (entry: JsonMap, key: string): JsonMap[] => {
  const list = entry[key]
  return Array.isArray(list) ? list.map(each => asMap(each) ?? {}) : []
}

const value = (entry: JsonMap) => <span className={styles.value}>{textOf(entry, 'value')}</span>

/** The key, and its value behind it. */
const pair = (entry: JsonMap, lines: string | undefined) => (
  <p className={lines}>
    {textOf(entry)} {value(entry)}
  </p>
)

/** The key, and its value below it. */
const stack = (entry: JsonMap, lines = '') => (
  <>
    <p className={lines}>{textOf(entry)}</p>
    <p className={`${styles.value} ${lines}`}>{textOf(entry, 'value')}</p>
  </>
)

function difference(entry: JsonMap) {
  const head = [textOf(entry, 'title'), textOf(entry, 'tip')].filter(Boolean).join('\n')
  return (
    <>
      <p className={`${styles.breaking} ${styles.two}`}>{head}</p>
      {listOf(entry, 'list').map((each, index) => (
        <p key={index}>
          {textOf(each)}
          {value(each)}
        </p>
      ))}
    </>
  )
}

function bilingual(entry: JsonMap) {
  return (
    <>
      <p className={styles.title}>{textOf(entry, 'title')}</p>
      {listOf(entry, 'numList').map((meaning, index) => (
        <div key={index} className={styles.meaning}>
          <p>{textOf(meaning, 'subTitle')}</p>
          {listOf(meaning, 'exampleList').map((example, place) => (
            <div key={place} className={styles.example}>
              {stack(example)}
            </div>
          ))}
        </div>
      ))}
    </>
  )
}

/** What a dictionary entry tells besides the meaning. */
export function WordEntrySections({ word }: { word: WordDetailsModel }) {
  const { groupsList, synonymsList, discriminateList, rootsList, conllinsList, name } = word
  const ownName = <p className={styles.title}>{name}</p>
  return (
    <div className={styles.sections}>
      <WordEntrySection
        title="词组短语"
        list={groupsList}
        foldedCount={3}
        entry={each => pair(each, styles.one)}
      />
      <WordEntrySection
        title="同近义词"
        list={synonymsList}
        foldedCount={1}
        entry={each => stack(each, styles.two)}
      />
      <WordEntrySection title="词语辨析" list={discriminateList} foldedCount={1} entry={difference} />
      <WordEntrySection
        title="同根词"
        head={ownName}
        list={name === null ? null : rootsList}
        foldedCount={3}
        entry={each => pair(each, styles.two)}
      />
      <WordEntrySection title="柯林斯英汉双解大词典" list={conllinsList} foldedCount={1} entry={bilingual} />
    </div>
  )
}
