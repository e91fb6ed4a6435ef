import type { OptionsTypeList } from '../model/OptionsTypeList.ts'
import styles from './WordChoice.module.css'

interface WordChoiceProps {
  options: readonly OptionsTypeList[]
  onChosen: (option: OptionsTypeList) => void
}

const signs = {
  right: <img src="assets/images/word/单词_看词选义_正确.png" alt="正确" />,
  wrong: <img src="assets/images/word/单词_看词选义_错误.png" alt="错误" />,
}

/** The meanings or words of which the pupil chooses one. The choice shows whether it was right. */
export function WordChoice({ options, onChosen }: WordChoiceProps) {
  const isAnswered = options.some(({ isChoice }) => isChoice)
  return (
    <div className={styles.options}>
      {options.map((option, index) => {
        const result = option.isChoice && (option.answer ? 'right' : 'wrong')
        return (
          <button
            key={index}
            type="button"
            className={`${styles.option} ${result ? styles[result] : ''}`}
            aria-disabled={isAnswered}
            // At the first touch of a second finger the list may not have been drawn again yet.
            onClick={() => options.some(({ isChoice }) => isChoice) || onChosen(option)}
          >
            <span className={styles.text}>{option.text}</span>
            <span className={styles.sign}>{result && signs[result]}</span>
          </button>
        )
      })}
    </div>
  )
}
