import type { KeyboardEvent, ReactNode } from 'react'
import type { TextStyle } from './RichStyle.ts'
import styles from './TextRun.module.css'

interface TextRunProps {
  style?: TextStyle
  onTap?: (() => void) | undefined
  children: ReactNode
}

/** A stretch of running text, which may take taps. Line feeds and spaces show as they are. */
export function TextRun({ style, onTap, children }: TextRunProps) {
  const look = style ?? undefined
  if (!onTap) {
    return (
      <span className={styles.text} style={look}>
        {children}
      </span>
    )
  }
  const pressed = (event: KeyboardEvent) => {
    if (event.key === 'Enter') onTap()
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: a button would not break across lines
    <span className={styles.text} style={look} role="button" tabIndex={0} onClick={onTap} onKeyDown={pressed}>
      {children}
    </span>
  )
}
