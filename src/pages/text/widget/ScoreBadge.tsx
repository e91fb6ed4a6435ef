import { VipUtils } from '@/pages/shop/VipUtils.tsx'
import { scoreColor } from '@/plugins/base_kit/base/extension/scoreColor.ts'
import { decimalText } from '@/plugins/base_kit/base/utils/decimalText.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { argbToCss } from '@/toolkit/color.ts'
import styles from './ScoreBadge.module.css'

interface ScoreBadgeProps {
  score: number
  /** For a pupil whose study card does not show it. */
  isLocked: boolean
}

const grounds = [
  { from: 85, colors: '#e8f9ef, #bbeccf' },
  { from: 60, colors: '#fff6e7, #ffe4b9' },
  { from: -Infinity, colors: '#ffebea, #ffc4c0' },
]

/** The score of a sentence, in the corner of its card. */
export function ScoreBadge({ score, isLocked }: ScoreBadgeProps) {
  const context = useBuildContext()
  if (!isLocked) {
    const { colors } = grounds.find(({ from }) => score >= from) ?? { colors: '' }
    const style = {
      color: argbToCss(scoreColor(score)),
      background: `linear-gradient(to right, ${colors})`,
    }
    return (
      <span className={styles.badge} style={style}>
        {decimalText(score)}
      </span>
    )
  }
  return (
    <button
      type="button"
      className={`${styles.badge} ${styles.locked}`}
      aria-label="升级会员，查看评测详情"
      onClick={() => VipUtils.explainLock(context)}
    >
      <img src="assets/images/public/icon_task_lock.png" alt="" />
    </button>
  )
}
