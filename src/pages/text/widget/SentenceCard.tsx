import type { ReactNode } from 'react'
import type { SentenceList } from '../cache/SentenceList.ts'
import type { Sentences } from '../model/Sentences.ts'
import { ScoreBadge } from './ScoreBadge.tsx'
import styles from './SentenceCard.module.css'

/** A sentence as the screen gives it to its card. */
export interface ReadSentence {
  sentence: Sentences
  /** Counted from 0. */
  index: number
  count: number
  /** How the pupil has read it; null until then. */
  answer: SentenceList | null
  /** The pupil's study card does not show how. */
  isLocked: boolean
  showTranslation: boolean
  /** There for the current sentence alone. */
  control: ReactNode
}

interface SentenceCardProps extends Pick<ReadSentence, 'index' | 'count' | 'isLocked' | 'control'> {
  score: number | null
  /** Null while the card takes no taps. */
  onTap: (() => void) | null
  children: ReactNode
}

/** The card of a sentence among others. */
export function SentenceCard({ index, count, score, isLocked, control, onTap, children }: SentenceCardProps) {
  const number = `第${index + 1}/${count}句`
  return (
    <article className={`${styles.card} ${control ? styles.active : ''}`} aria-current={control !== null}>
      <p className={styles.number}>{number}</p>
      {children}
      {!control && (
        <button
          type="button"
          className={styles.cover}
          aria-label={number}
          disabled={!onTap}
          onClick={() => onTap?.()}
        />
      )}
      {control && <div className={styles.control}>{control}</div>}
      {score !== null && <ScoreBadge score={score} isLocked={isLocked} />}
    </article>
  )
}
