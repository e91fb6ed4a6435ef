import type { ReactNode } from 'react'
import { HeadPhoto } from '@/common/widgets/HeadPhoto.tsx'
import type { DubScores } from '../dubScores.ts'
import styles from './DubSummary.module.css'
import { scoreLevelOf } from './scoreLevelOf.ts'

interface DubSummaryProps {
  pupil: { name: string | null; head: string | null }
  /** When it was made. */
  time?: string | null
  title: string
  /** Null while they are not known. */
  scores: DubScores | null
  /** Stands in place of the scores. */
  lock?: ReactNode
  onTapDetails: () => void
  /** Follows below. */
  children?: ReactNode
}

const pictures = {
  Low: 'assets/images/expand/ExpandDubVideo_Score_Low.png',
  Middle: 'assets/images/expand/ExpandDubVideo_Score_Middle.png',
  High: 'assets/images/expand/ExpandDubVideo_Score_High.png',
}

/** Whose dub it is, and how good. */
export function DubSummary(props: DubSummaryProps) {
  const { pupil, time, title, scores, lock, onTapDetails, children } = props
  return (
    <div className={styles.page}>
      <div className={styles.pupil}>
        <HeadPhoto url={pupil.head} />
        <span className={styles.name}>
          {pupil.name}
          {time !== undefined && <time>{time ?? '----/--/-- --:--'}</time>}
        </span>
      </div>
      <h1 className={styles.title}>
        <span className={styles.tag}>作品</span>
        {title}
      </h1>
      {lock ? (
        <div className={styles.lock}>{lock}</div>
      ) : (
        <Scores scores={scores} onTapDetails={onTapDetails} />
      )}
      {children}
    </div>
  )
}

function Scores({ scores, onTapDetails }: Pick<DubSummaryProps, 'scores' | 'onTapDetails'>) {
  const figures = Object.entries({
    准确度: scores?.accuracy,
    完整度: scores?.integrity,
    流畅度: scores?.fluency,
  })
  const textOf = (score: number | undefined) => score?.toFixed(1) ?? '--'
  return (
    <>
      <div className={styles.grade}>
        <img src={pictures[scores ? scoreLevelOf(scores.overall) : 'Middle']} alt="" />
        <b>{textOf(scores?.overall)}</b>
      </div>
      <dl className={styles.figures}>
        {figures.map(([name, score]) => (
          <div key={name}>
            <dt>{name}</dt>
            <dd>{textOf(score)}分</dd>
          </div>
        ))}
      </dl>
      <button type="button" className={styles.details} onClick={onTapDetails}>
        查看详情
        <img src="assets/images/icon_right_orange_18.png" alt="" />
      </button>
    </>
  )
}
