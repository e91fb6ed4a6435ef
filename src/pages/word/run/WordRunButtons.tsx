import styles from './WordRunButtons.module.css'

interface WordRunButtonsProps {
  onQuit: () => void
  /** What the main button says. */
  next: string
  onNext: () => void
}

/** The bar under a practice that can be left or gone on with. */
export function WordRunButtons({ onQuit, next, onNext }: WordRunButtonsProps) {
  return (
    <footer className={styles.bar}>
      <button type="button" className={styles.quit} onClick={onQuit}>
        退出
      </button>
      <button type="button" className={styles.next} onClick={onNext}>
        {next}
      </button>
    </footer>
  )
}
