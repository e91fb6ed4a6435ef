import { PictureCard } from '@/common/base/PictureCard.tsx'
import { ExerciseNotes, TotalScore } from '@/common/base/PictureCardNotes.tsx'
import { ButtonBar, ColouredButton } from '@/common/widgets/ButtonBar.tsx'
import type { SubmittedAnswerBase } from '@/pages/home/task/SubmittedAnswerBase.ts'
import type { PracticeTypes } from '@/pages/text/model/PracticeTypes.ts'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import styles from './WritePageContent.module.css'

const green = 0xff1dc060

interface WritePageContentProps {
  title: string
  /** The sections of the paper. */
  rows: readonly PracticeTypes[]
  submittedAnswer: SubmittedAnswerBase | null
  showsScores: boolean
}

/** With one decimal, as points are given. */
const points = (value: number | null) => (value ?? 0).toFixed(1)

/** The sections of a paper, and what the whole has brought. */
export function WritePageContent({ title, rows, submittedAnswer, showsScores }: WritePageContentProps) {
  const total = submittedAnswer && showsScores && (
    <TotalScore score={points(submittedAnswer.score)} totalScore={points(submittedAnswer.totalScore)} />
  )
  return (
    <PictureCard title={title} below={submittedAnswer ? total : <ExerciseNotes />}>
      <ul className={styles.rows}>
        {rows.map(({ practiceTypeName, score, totalScore }, index) => (
          <li key={index}>
            <span className={styles.name}>{practiceTypeName}</span>
            <span>
              {showsScores && (
                <>
                  <b>{score}</b>/
                </>
              )}
              {totalScore ?? 0}分
            </span>
          </li>
        ))}
      </ul>
    </PictureCard>
  )
}

interface WritePageButtonsProps {
  /** The pupil has handed the paper in before. */
  isSubmitted: boolean
  /** Unfinished answers wait on the phone. */
  hasCache: boolean
  canRedo: boolean
  onPractice: () => void
  /** Drops the answers on the phone. */
  onStartOver: () => void
  onAgain: () => void
  onReport: () => void
}

/** The ways on from a paper. */
export function WritePageButtons(props: WritePageButtonsProps) {
  const { isSubmitted, hasCache, canRedo } = props
  if (isSubmitted) {
    const [text, style] = hasCache ? (['继续作答', 'confirm'] as const) : (['重新作答', 'warning'] as const)
    return (
      <ButtonBar>
        <AppCommonButton text={text} buttonStyle={canRedo ? style : 'cancel'} onTap={props.onAgain} />
        <ColouredButton text="查看报告" color={green} onTap={props.onReport} />
      </ButtonBar>
    )
  }
  return (
    <ButtonBar>
      {hasCache && <AppCommonButton text="重新作答" buttonStyle="warning" onTap={props.onStartOver} />}
      <AppCommonButton text={hasCache ? '继续答题' : '开始答题'} onTap={props.onPractice} />
    </ButtonBar>
  )
}
