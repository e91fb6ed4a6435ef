import { scoreColor } from '@/plugins/base_kit/base/extension/scoreColor.ts'
import { decimalText } from '@/plugins/base_kit/base/utils/decimalText.ts'
import type { OralEvaluatedItemResultParagraphV2 } from '@/plugins/evaluate/OralEvaluatedItemResultParagraphV2.ts'
import { argbToCss } from '@/toolkit/color.ts'
import styles from './ScorePanel.module.css'

type Result = Pick<OralEvaluatedItemResultParagraphV2, 'overall' | 'accuracy' | 'integrity' | 'fluency'>

/** The scores of a longer text that was read aloud. */
export function ScorePanel({ overall, accuracy, integrity, fluency }: Result) {
  const cells = Object.entries({ 分: overall, 准确度: accuracy, 完整度: integrity, 流利度: fluency })
  return (
    <dl className={styles.panel}>
      {cells.map(([label, score], index) => (
        <div key={label} className={`${styles.cell} ${index === 0 ? styles.total : ''}`}>
          <dt>{label}</dt>
          <dd style={{ color: argbToCss(scoreColor(score ?? 0)) }}>{decimalText(score ?? 0)}</dd>
        </div>
      ))}
    </dl>
  )
}
