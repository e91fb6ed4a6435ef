import type { ReactNode } from 'react'
import styles from './RichTextLimitedLines.module.css'

interface RichTextLimitedLinesProps {
  text: ReactNode
  maxLines: number
}

/** A rich text that ends in an ellipsis where its last allowed line is full. */
export function RichTextLimitedLines({ text, maxLines }: RichTextLimitedLinesProps) {
  return (
    <div className={styles.text} style={{ WebkitLineClamp: maxLines }}>
      {text}
    </div>
  )
}
