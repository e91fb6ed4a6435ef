import styles from './SmallButton.module.css'

interface SmallButtonProps {
  text: string
  /** Begins something new; the other kind begins something again. */
  isFilled: boolean
  onTap: () => void
}

export const SmallButton = ({ text, isFilled, onTap }: SmallButtonProps) => (
  <button type="button" className={`${styles.button} ${isFilled ? styles.filled : ''}`} onClick={onTap}>
    {text}
  </button>
)
