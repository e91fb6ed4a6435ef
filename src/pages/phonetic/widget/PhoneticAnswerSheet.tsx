import { ProcessTypeIdEnum } from '@/pages/enum/ProcessEnum.ts'
import { scoreColor } from '@/plugins/base_kit/base/extension/scoreColor.ts'
import type { QuestionItemModel } from '@/publicModel/QuestionItemModel.ts'
import { argbToCss } from '@/toolkit/color.ts'
import { isAnswerable, recordingScore } from '../model/readPaper.ts'
import styles from './PhoneticAnswerSheet.module.css'

interface PhoneticAnswerSheetProps {
  questions: readonly QuestionItemModel[]
  onJump: (index: number) => void
  onClose: () => void
}

/** Of what was only there to be looked at. */
const grey = 0xff999999

const colorOf = (question: QuestionItemModel) => {
  if (!isAnswerable(question)) return grey
  const isRecord = question.processTypeId === ProcessTypeIdEnum.record.value
  return scoreColor(isRecord ? recordingScore(question) : question.answer ? 100 : 0)
}

/** The numbers of all questions in the colours of their results. */
export function PhoneticAnswerSheet({ questions, onJump, onClose }: PhoneticAnswerSheetProps) {
  return (
    <section className={styles.sheet} aria-label="答题卡">
      <ol className={styles.cells}>
        {questions.map((question, index) => (
          <li key={index}>
            <button
              type="button"
              style={{ color: argbToCss(colorOf(question)) }}
              onClick={() => onJump(index)}
            >
              <span>{index + 1}</span>
            </button>
          </li>
        ))}
      </ol>
      <hr />
      <button type="button" className={styles.close} onClick={onClose}>
        收起
      </button>
    </section>
  )
}
