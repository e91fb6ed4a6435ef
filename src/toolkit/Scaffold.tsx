import type { ReactNode } from 'react'
import { argbToCss } from './color.ts'
import styles from './Scaffold.module.css'

export interface ScaffoldProps {
  /** Stands above the content and reaches under the status bar. */
  appBar?: ReactNode
  /** Stays below the content. */
  bottomBar?: ReactNode
  /** 0xAARRGGBB; white when not given. */
  background?: number
  /** False for a page that the keyboard may cover. */
  resizesForKeyboard?: boolean
  /** The content. It fills the rest of the page and scrolls by itself where it must. */
  children?: ReactNode
}

/** The frame of a page: an app bar, the content and a bottom bar, one below the other. */
export function Scaffold({
  appBar,
  bottomBar,
  background = 0xffffffff,
  resizesForKeyboard = true,
  children,
}: ScaffoldProps) {
  return (
    <div
      className={`${styles.page} ${resizesForKeyboard ? styles.resizes : ''}`}
      style={{ background: argbToCss(background) }}
    >
      {appBar}
      <div className={styles.body}>{children}</div>
      {bottomBar}
    </div>
  )
}
