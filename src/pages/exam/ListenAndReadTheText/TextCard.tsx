import { RichTextLimitedLines } from '@/common/widgets/RichTextLimitedLines.tsx'
import { type ReadingData, withoutMarks } from '@/pages/text/model/ReadingData.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import styles from './TextCard.module.css'

/** One more than there is room for, so that a longer text is known by it. */
const maxLines = 9
/** The ways of practising a text of which the server does not say how many there are. */
const usualNumber = 3

function Progress({ text: { finishNum, totalNum } }: { text: ReadingData }) {
  const done = finishNum ?? 0
  if (totalNum !== null && totalNum > 0 && done === totalNum) {
    return (
      <span className={styles.done}>
        已完成
        <img src="assets/images/icon_right_green_18.png" alt="" />
      </span>
    )
  }
  return (
    <span className={styles.open}>
      去练习({done}/{totalNum ?? usualNumber})
      <img src="assets/images/icon_right_orange_18.png" alt="" />
    </span>
  )
}

/** How a text begins, and how far the pupil is with it. */
export function TextCard({ text, onTap }: { text: ReadingData; onTap: () => void }) {
  return (
    <button type="button" className={styles.card} onClick={onTap}>
      <b className={styles.name}>
        <RichTextLimitedLines text={TextSpanUtils.getSpan(text.name ?? text.shortName ?? '')} maxLines={1} />
      </b>
      <div className={styles.text}>
        <div className={styles.lines}>
          <RichTextLimitedLines
            text={TextSpanUtils.getSpan(withoutMarks(text.originalText))}
            maxLines={maxLines}
          />
        </div>
      </div>
      <span className={styles.strip}>
        <Progress text={text} />
      </span>
    </button>
  )
}
