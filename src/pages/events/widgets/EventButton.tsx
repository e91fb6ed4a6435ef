import styles from './EventButton.module.css'

interface EventButtonProps {
  text: string
  /** "disabled" says why nothing happens. */
  look?: 'filled' | 'blue' | 'disabled'
  onTap: () => void
}

/** The main button of a page about an event, as wide as its place. */
export const EventButton = ({ text, look = 'filled', onTap }: EventButtonProps) => (
  <button
    type="button"
    className={`${styles.button} ${styles[look]}`}
    aria-disabled={look === 'disabled'}
    onClick={onTap}
  >
    {text}
  </button>
)
