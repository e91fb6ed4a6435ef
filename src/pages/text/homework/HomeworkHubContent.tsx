import { PictureCard } from '@/common/base/PictureCard.tsx'
import { ExerciseNotes, TotalScore } from '@/common/base/PictureCardNotes.tsx'
import { CustomRatingBar } from '@/common/widgets/CustomRatingBar.tsx'
import type { PracticeTypes } from '../model/PracticeTypes.ts'
import styles from './HomeworkHubContent.module.css'

type OnType = (item: PracticeTypes) => void

interface HomeworkHubContentProps {
  title: string | null
  practiceTypes: readonly PracticeTypes[]
  /** Of the whole homework. */
  score: number | null
  totalScore: number
  allFinished: boolean
  /** Whether the pupil may see scores. */
  answerPublic: boolean
  isRedoable: (item: PracticeTypes) => boolean
  onOpen: OnType
  onRedo: OnType
  onScore: OnType
  onReport: () => void
}

type RowProps = Omit<
  HomeworkHubContentProps,
  'title' | 'practiceTypes' | 'score' | 'totalScore' | 'allFinished' | 'onReport'
>

const begun = 2

/** The colour of a score and the arrow that goes with it, from the lowest score on. */
const looks = [
  { from: 85, color: '#11bf69', arrow: 'assets/images/icon_right_green_18.png' },
  { from: 60, color: '#ffa800', arrow: 'assets/images/icon_right_yellow_18.png' },
  { from: -Infinity, color: '#f13a3a', arrow: 'assets/images/icon_right_red_18.png' },
]

function Score({ score, onTap }: { score: number; onTap: () => void }) {
  const look = looks.find(({ from }) => score >= from)
  return (
    <>
      <span className={styles.stars}>
        <CustomRatingBar score={score} color={0xffffa800} />
      </span>
      <button type="button" className={styles.score} style={{ color: look?.color }} onClick={onTap}>
        {score}分
        <img src={look?.arrow} alt="" />
      </button>
    </>
  )
}

function PracticeTypeRow({ item, ...props }: RowProps & { item: PracticeTypes }) {
  const { practiceTypeName, score, status, isDone } = item
  const isBegun = status === begun
  return (
    <li className={styles.row}>
      <div className={styles.line}>
        <span className={styles.name}>{practiceTypeName}</span>
        {isDone ? (
          <button
            type="button"
            className={`${styles.button} ${props.isRedoable(item) ? styles.redo : styles.closed}`}
            onClick={() => props.onRedo(item)}
          >
            重新作答
          </button>
        ) : (
          <button
            type="button"
            className={`${styles.button} ${isBegun ? styles.begun : styles.open}`}
            onClick={() => props.onOpen(item)}
          >
            {isBegun ? '继续作答' : '去完成'}
          </button>
        )}
      </div>
      {isDone && props.answerPublic && (
        // A score that is late has its place, so that nothing moves under the finger when it comes.
        <div className={styles.scoreLine}>
          {score !== null && <Score score={score} onTap={() => props.onScore(item)} />}
        </div>
      )}
    </li>
  )
}

/** The ways of practising an item, and what all of them together have brought. */
export function HomeworkHubContent(props: HomeworkHubContentProps) {
  const { title, practiceTypes, score, totalScore, allFinished, onReport, ...row } = props
  const result = (
    <section className={styles.result}>
      {props.answerPublic && <TotalScore score={score} totalScore={totalScore} />}
      <button type="button" className={styles.report} onClick={onReport}>
        查看报告
      </button>
    </section>
  )
  return (
    <PictureCard title={title} below={allFinished ? result : <ExerciseNotes />}>
      <ul>
        {practiceTypes.map((item, index) => (
          <PracticeTypeRow key={index} item={item} {...row} />
        ))}
      </ul>
    </PictureCard>
  )
}
