import styles from './OtpInput.module.css'

interface OtpInputProps {
  letter: string
  index: number
  /** The next letter comes here. */
  focused?: boolean
  /** Stands apart from the box before it. */
  leadingGap?: boolean
  /** Whether the letter is right; null until it has been checked. A checked box takes no taps. */
  isRight?: boolean | null
  onTap: (index: number) => void
}

/** The box for one letter of a word. What is typed reaches it through the one `LetterField` of all boxes. */
export function OtpInput({ letter, index, focused, leadingGap, isRight = null, onTap }: OtpInputProps) {
  const look = [
    styles.box,
    leadingGap && styles.apart,
    focused && styles.focused,
    isRight !== null && (isRight ? styles.right : styles.wrong),
  ]
  return (
    <button
      type="button"
      tabIndex={-1}
      className={look.filter(Boolean).join(' ')}
      aria-label={`第${index + 1}个字母${letter && ` ${letter}`}`}
      disabled={isRight !== null}
      onClick={() => onTap(index)}
    >
      {letter}
    </button>
  )
}
