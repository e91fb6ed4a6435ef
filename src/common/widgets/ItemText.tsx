import { argbToCss } from '@/toolkit/color.ts'
import styles from './ItemText.module.css'

interface ItemTextProps {
  onTap: () => void
  text: string
  content?: string | null
  contentFontColor?: number
  hasIcon?: boolean
  /** Corner radii in logical pixels. */
  bottomLeft?: number
  bottomRight?: number
}

/** A row of settings: what it is about at the left, what is set at the right. */
export function ItemText(props: ItemTextProps) {
  const { onTap, text, content, contentFontColor = 0xff999999, hasIcon = true } = props
  const { bottomLeft = 0, bottomRight = 0 } = props
  return (
    <button
      type="button"
      className={styles.row}
      style={{ borderBottomLeftRadius: bottomLeft, borderBottomRightRadius: bottomRight }}
      onClick={onTap}
    >
      <span className={styles.label}>{text}</span>
      <span className={styles.content} style={{ color: argbToCss(contentFontColor) }}>
        {content}
      </span>
      {hasIcon && <img src="assets/images/icon_right_gray_18.png" alt="" className={styles.arrow} />}
    </button>
  )
}
