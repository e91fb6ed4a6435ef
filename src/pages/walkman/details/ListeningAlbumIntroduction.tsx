import { useState } from 'react'
import { skipEcho } from '@/toolkit/useSingleTaps.ts'
import styles from './ListeningAlbumIntroduction.module.css'

/** Four lines of the introduction, and all of it after a tap. */
export function ListeningAlbumIntroduction({ text }: { text: string }) {
  const [isExpanded, expand] = useState(false)
  const flip = () => {
    skipEcho()
    expand(!isExpanded)
  }
  return (
    <button type="button" className={styles.box} aria-expanded={isExpanded} onClick={flip}>
      <span className={isExpanded ? '' : styles.folded}>{text}</span>
    </button>
  )
}
