import styles from './WordSubmitButton.module.css'

interface WordSubmitButtonProps {
  /** Whether the answer is there. */
  enabled: boolean
  submitted?: boolean
  /** The keyboard is open below it. */
  aboveKeyboard?: boolean
  onTap: () => void
}

/** Hands in the answer to one word. */
export function WordSubmitButton(props: WordSubmitButtonProps) {
  const { enabled, submitted = false, aboveKeyboard = false, onTap } = props
  const look = [styles.button, submitted && styles.submitted, aboveKeyboard && styles.low]
  return (
    <button
      type="button"
      className={look.filter(Boolean).join(' ')}
      disabled={!enabled || submitted}
      onClick={onTap}
    >
      {submitted ? '已提交' : '提交'}
    </button>
  )
}
