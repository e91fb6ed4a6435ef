import { CustomRatingBar } from '@/common/widgets/CustomRatingBar.tsx'
import { decimalText } from '@/plugins/base_kit/base/utils/decimalText.ts'
import { argbToCss } from '@/toolkit/color.ts'
import type { ExamRoomScoreModel } from './ExamRoomScoreModel.ts'
import styles from './ExamRoomScoreRow.module.css'
import { examScoreColor } from './examScoreColor.ts'

const starColor = 0xffffa800

function arrowOf(score: number): string {
  if (score < 60) return 'assets/images/icon_right_red_18.png'
  return score < 85 ? 'assets/images/icon_right_yellow_18.png' : 'assets/images/icon_right_green_18.png'
}

interface ExamRoomScoreRowProps {
  group: ExamRoomScoreModel
  onTap: () => void
}

/** The score of one question group. */
export function ExamRoomScoreRow({ group, onTap }: ExamRoomScoreRowProps) {
  const { questionsTypeName, score, totalScore } = group
  const color = argbToCss(examScoreColor(score ?? 0, totalScore ?? 100))
  const text = `${score === null ? 0 : decimalText(score)}分`
  const mask = `url("${arrowOf(score ?? 0)}")`
  return (
    <div className={styles.row}>
      <div className={styles.text}>
        <h2 className={styles.name}>{questionsTypeName}</h2>
        <CustomRatingBar score={score ?? 0} totalScore={totalScore ?? 0} color={starColor} />
      </div>
      <button
        type="button"
        aria-label={`${questionsTypeName ?? ''} ${text} 查看报告`}
        className={styles.score}
        style={{ color }}
        onClick={onTap}
      >
        {text}
        <span className={styles.arrow} style={{ WebkitMaskImage: mask }} />
      </button>
    </div>
  )
}
