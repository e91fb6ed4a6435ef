import styles from './StrangeWordButton.module.css'

interface StrangeWordButtonProps {
  isCollected: boolean
  /** The picture above the text. */
  isTall?: boolean
  onTap: () => void
}

/** Puts a word into the pupil's own book of strange words, or takes it out. */
export function StrangeWordButton({ isCollected, isTall = false, onTap }: StrangeWordButtonProps) {
  const look = [styles.button, isTall && styles.tall, isCollected && styles.collected]
  return (
    <button
      type="button"
      className={look.filter(Boolean).join(' ')}
      aria-pressed={isCollected}
      onClick={onTap}
    >
      {isCollected ? (
        <img src="assets/images/word/单词详情_已加入生词本.png" alt="" />
      ) : (
        <img src="assets/images/word/单词详情_加入生词本.png" alt="" />
      )}
      生词本
    </button>
  )
}
