import type { CSSProperties, ReactNode } from 'react'
import { insetsToCss } from '@/toolkit/insets.ts'
import type { Insets } from '@/toolkit/ScreenMetrics.ts'
import styles from './IconTextView.module.css'

interface IconTextViewProps {
  text: string
  /** Each icon is a view or the path of a picture. */
  leftIcon?: ReactNode
  topIcon?: ReactNode
  rightIcon?: ReactNode
  /** Around the text, in logical pixels. */
  padding?: Insets
  style?: CSSProperties
  onTap?: () => void
}

const view = (icon: ReactNode) => (typeof icon === 'string' ? <img src={icon} alt="" /> : icon)

/** A text with pictures before, above and after it. */
export function IconTextView(props: IconTextViewProps) {
  const { text, padding, onTap } = props
  const content = (
    <>
      {view(props.topIcon)}
      <span className={styles.row}>
        {view(props.leftIcon)}
        <span style={{ padding: padding && insetsToCss(padding) }}>{text}</span>
        {view(props.rightIcon)}
      </span>
    </>
  )
  const look = { className: styles.view, style: props.style }
  if (!onTap) return <div {...look}>{content}</div>
  return (
    <button type="button" {...look} onClick={onTap}>
      {content}
    </button>
  )
}
