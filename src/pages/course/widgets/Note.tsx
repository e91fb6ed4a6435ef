import styles from './Note.module.css'

/** A word in the middle of a place that has nothing else to show. */
export function Note({ text, onTapTry }: { text: string; onTapTry?: () => void }) {
  return (
    <div className={styles.note}>
      {text}
      {onTapTry && (
        <button type="button" className={styles.retry} onClick={onTapTry}>
          重试
        </button>
      )}
    </div>
  )
}
