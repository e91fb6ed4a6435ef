import { scoreColor } from '@/plugins/base_kit/base/extension/scoreColor.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { argbToCss } from '@/toolkit/color.ts'
import styles from './PhoneticScoreDetails.module.css'
import type { ScoreItem } from './ScoreItem.ts'
import { ScoreWidgetPhoneme } from './ScoreWidgetPhoneme.tsx'

interface PhoneticScoreDetailsProps {
  /** Of the bars with their labels, in lengths of the design. */
  rowHeight: number
  /** From 0 to 100. */
  totalScore: number
  items: readonly ScoreItem[]
}

/** What a reading was scored for, one bar each, and the score of the whole. */
export function PhoneticScoreDetails({ rowHeight, totalScore, items }: PhoneticScoreDetailsProps) {
  return (
    <div className={styles.details}>
      <div className={styles.scroller} style={{ height: ScaleEdgeInset.vlSetWidth(rowHeight) }}>
        <ul className={styles.bars}>
          {items.map(({ label, value }, index) => (
            <li key={index}>
              <div className={styles.bar}>
                <ScoreWidgetPhoneme
                  value={value}
                  color={scoreColor(value * 100)}
                  trackColor={0xfff1f1f1}
                  vertical
                />
              </div>
              <span>{label}</span>
            </li>
          ))}
        </ul>
      </div>
      <p className={styles.total} style={{ color: argbToCss(scoreColor(totalScore)) }}>
        {totalScore.toFixed(1)}分
      </p>
    </div>
  )
}
