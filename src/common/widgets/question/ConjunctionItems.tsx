/*
 * Draws a question whose answer is put together from tapped pieces, and keeps no state of its own.
 * Taps go out through onChoose and onClear; their effect comes back through the question, as the
 * text so far, the verdict and the mark on each piece.
 */
import type { ProcessMaterialItemOptionItemModel } from '@/publicModel/ProcessMaterialItemOptionItemModel.ts'
import type { QuestionItemModel } from '@/publicModel/QuestionItemModel.ts'
import styles from './ConjunctionItems.module.css'

interface ConjunctionItemsProps {
  question: QuestionItemModel
  onChoose: (piece: ProcessMaterialItemOptionItemModel) => void
  onClear: () => void
}

/** Pieces to be tapped in their order, below what they make so far, and in the end whether that was right. */
export function ConjunctionItems({ question, onChoose, onClear }: ConjunctionItemsProps) {
  const { answerData, answer, optionItems } = question
  // Null means not judged yet: no colour, and a button to clear whatever has been put together.
  // True or false colours the box and takes that button away, while the pieces can still be
  // tapped.
  const look = answer === null ? '' : answer ? styles.right : styles.wrong
  return (
    <div className={styles.conjunction}>
      <div className={`${styles.answer} ${look}`}>
        <output>{answerData}</output>
        {answerData && answer === null && (
          <button type="button" aria-label="清空" onClick={onClear}>
            <img src="assets/images/public/icon_clear_gray_60.png" alt="" />
          </button>
        )}
      </div>
      <div className={styles.pieces}>
        {optionItems.map((piece, index) => (
          <button
            key={index}
            type="button"
            className={piece.selected ? styles.used : undefined}
            aria-pressed={piece.selected === true}
            onClick={() => onChoose(piece)}
          >
            {piece.text}
          </button>
        ))}
      </div>
    </div>
  )
}
