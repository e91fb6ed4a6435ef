import { useState } from 'react'
import styles from './ListeningAlbumIntroduction.module.css'

/** Four lines of the introduction, and all of it after a tap. */
export function ListeningAlbumIntroduction({ text }: { text: string }) {
  const [isExpanded, expand] = useState(false)
  return (
    <button
      type="button"
      className={styles.box}
      aria-expanded={isExpanded}
      onClick={() => expand(!isExpanded)}
    >
      <span className={isExpanded ? '' : styles.folded}>{text}</span>
    </button>
  )
}
