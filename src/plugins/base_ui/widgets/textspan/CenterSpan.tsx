import type { ReactNode } from 'react'
import type { RichStyle } from './RichStyle.ts'
import styles from './spans.module.css'

/** A line of its own, centred. */
export function CenterSpan({ style, children }: { style: RichStyle; children: ReactNode }) {
  return (
    <span className={`${styles.line} ${styles.center}`} style={style.style ?? undefined}>
      {children}
    </span>
  )
}
