import type { TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem as PhonemeScoreItem } from '@/common/widgets/question/TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem.ts'
import { ScoreTextSpan } from '@/plugins/base_kit/base/extension/ScoreTextSpan.tsx'
import { scoreColor } from '@/plugins/base_kit/base/extension/scoreColor.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { argbToCss } from '@/toolkit/color.ts'
import styles from './TGBookUnitDetailItemOralQuestionOralPageScoreWidgets_Phonemes.module.css'

interface PhonemesProps {
  /** Of the phonemes, in lengths of the design. */
  barHeight: number
  /** Of the word, from 0 to 100. */
  score: number
  showTopScore: boolean
  showBottomScore: boolean
  /** Null where the report has none. */
  phonemeItems: readonly PhonemeScoreItem[] | null
}

function Phoneme({ label, value }: PhonemeScoreItem) {
  // Without the trace that the division has left.
  const score = Number((value * 100).toFixed(6))
  const fill = { height: `${score}%`, background: argbToCss(scoreColor(score)) }
  return (
    <li className={styles.phoneme}>
      <span className={styles.track} role="img" aria-label={`${score.toFixed(0)}分`}>
        <span className={styles.fill} style={fill} />
      </span>
      {label}
    </li>
  )
}

/** The score of a word that was read aloud, with a bar for each of its phonemes. */
export function TGBookUnitDetailItemOralQuestionOralPageScoreWidgets_Phonemes(props: PhonemesProps) {
  const { barHeight, score, showTopScore, showBottomScore, phonemeItems } = props
  return (
    <div className={styles.scores}>
      {showTopScore && (
        <p className={styles.top}>
          {ScoreTextSpan(score.toFixed(1), score, 24, { fontWeight: 700 })}
          <span>分</span>
        </p>
      )}
      {phonemeItems && (
        <div className={styles.scroller} style={{ height: ScaleEdgeInset.vlSetWidth(barHeight) }}>
          <ul className={styles.phonemes}>
            {phonemeItems.map((item, index) => (
              <Phoneme key={index} {...item} />
            ))}
          </ul>
        </div>
      )}
      {showBottomScore && (
        <p className={styles.bottom}>
          {ScoreTextSpan(score.toFixed(1), score, 22, { fontWeight: 700 })}
          {ScoreTextSpan(' 分', score, 12)}
        </p>
      )}
    </div>
  )
}
