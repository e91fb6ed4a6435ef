import type { ReactNode } from 'react'
import { HeadPhoto } from '@/common/widgets/HeadPhoto.tsx'
import { ScoreWidgetPhoneme } from '@/common/widgets/question/ScoreWidgetPhoneme.tsx'
import { scoreColor } from '@/plugins/base_kit/base/extension/scoreColor.ts'
import styles from './EntryDetails.module.css'
import { EventsWidgets } from './EventsWidgets.tsx'

/** Each up to 100. */
export interface PartScores {
  accuracy: number
  integrity: number
  fluency: number
}

interface EntryDetailsProps {
  author: { name: string | null; head: string | null }
  time: string
  /** Stands beside the author. */
  button: ReactNode
  /** Above the author's entries. Its place stays free while it is not known. */
  title: string | false
  entries: ReactNode
  scores: PartScores
  /** What was said, in the colours of how it was said. */
  children: ReactNode
}

/** Whose entry it is, what else they have entered, and how good it is. */
export function EntryDetails({ author, time, button, title, entries, scores, children }: EntryDetailsProps) {
  const parts = Object.entries({ 准确度: scores.accuracy, 完整度: scores.integrity, 流畅度: scores.fluency })
  return (
    <div className={styles.details}>
      <header className={styles.author}>
        <HeadPhoto url={author.head} />
        <span className={styles.name}>
          {author.name}
          <time>{time}</time>
        </span>
        {button}
      </header>
      <h2 className={styles.title}>{title}</h2>
      {EventsWidgets.row(entries)}
      <dl className={styles.scores}>
        {parts.map(([name, score]) => (
          <div key={name}>
            <dt>{name}</dt>
            <dd>
              <ScoreWidgetPhoneme
                value={score / 100}
                color={scoreColor(score)}
                trackColor={0xffdbdfee}
                vertical={false}
              />
            </dd>
          </div>
        ))}
      </dl>
      <div className={styles.answer}>{children}</div>
    </div>
  )
}
