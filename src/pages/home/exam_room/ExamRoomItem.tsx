import { openScreen } from '@/common/utils/openScreen.ts'
import { CustomRatingBar } from '@/common/widgets/CustomRatingBar.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { argbToCss } from '@/toolkit/color.ts'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import taskStyles from '../task/TaskCard.module.css'
import type { ExamRoomDataDetails } from './ExamRoomDataDetails.ts'
import styles from './ExamRoomItem.module.css'
import { examScoreColor } from './examScoreColor.ts'

const oneDecimal = (score: number | null) => score?.toFixed(1) ?? '0'

/** An exam in the computer room. It opens its scores. */
export function ExamRoomItem({ exam }: { exam: ExamRoomDataDetails }) {
  const context = useBuildContext()
  const { testName, dateEnd, score, totalScore } = exam
  const color = argbToCss(examScoreColor(score ?? 0, totalScore ?? 100))
  const load = async () => {
    const { ExamRoomScorePage } = await import('./ExamRoomScorePage.tsx')
    return new ExamRoomScorePage({
      batchNum: exam.batchNum ?? '',
      examineeId: exam.examineeId ?? '',
      testName: testName ?? '',
      score: score ?? 0,
      totalScore: totalScore ?? 0,
      groupId: exam.groupId ?? '',
    })
  }
  return (
    <button type="button" className={taskStyles.card} onClick={() => void openScreen(context, load)}>
      <span className={styles.text}>
        <strong className={styles.name}>{testName}</strong>
        <time className={styles.time}>结束时间：{dateEnd}</time>
        <span className={styles.score}>
          <CustomRatingBar score={score} totalScore={totalScore ?? 100} />
          <span style={{ color }}>
            {oneDecimal(score)}/{oneDecimal(totalScore)}分
          </span>
        </span>
      </span>
      <InlinePicture src="assets/images/icon_right_gray_18.png" className={styles.arrow} />
    </button>
  )
}
