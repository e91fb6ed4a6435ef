import type { ReactNode } from 'react'
import { argbToCss } from '@/toolkit/color.ts'
import { insetsToCss } from '@/toolkit/insets.ts'
import type { Insets } from '@/toolkit/ScreenMetrics.ts'
import styles from './CustomButton.module.css'

interface CustomButtonProps {
  /** Lengths are logical pixels, used as they are. Without a size the content and the surroundings give it. */
  width?: number
  height?: number
  minWidth?: number
  radius?: number
  /** 0xAARRGGBB; transparent when not given. */
  color?: number
  borderColor?: number
  borderWidth?: number
  margin?: Insets
  padding?: Insets
  onTap?: (() => void) | undefined
  children?: ReactNode
}

/** A rounded, coloured box around any content that takes taps everywhere. */
export function CustomButton(props: CustomButtonProps) {
  const { width, height, minWidth, radius = 0, color = 0, borderColor, borderWidth = 1 } = props
  return (
    <button
      type="button"
      className={styles.box}
      style={{
        width,
        height,
        minWidth,
        borderRadius: radius,
        background: argbToCss(color),
        border: borderColor === undefined ? undefined : `${borderWidth}px solid ${argbToCss(borderColor)}`,
        margin: props.margin && insetsToCss(props.margin),
        padding: props.padding && insetsToCss(props.padding),
      }}
      onClick={() => props.onTap?.()}
    >
      {props.children}
    </button>
  )
}
