import type { CSSProperties, ReactNode } from 'react'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { argbToCss } from '@/toolkit/color.ts'
import styles from './BlankBox.module.css'

interface BlankBoxProps {
  /** 0xAARRGGBB */
  color: number
  background: number
  border: number
  radius?: number | string
  /** Logical pixels; null for the size of the design. A longer text makes the box longer. */
  width?: number | null
  height: number | null
  /** Stands in front of the content, behind it a line. */
  number: number | null
  children: ReactNode
}

export const blankWidth = (width: number | null | undefined) => width ?? ScaleEdgeInset.vlSetWidth(55)

/** The coloured box of a blank, standing on the baseline of its line. */
export function BlankBox(props: BlankBoxProps) {
  const { number } = props
  const style: CSSProperties = {
    // A window that has become narrower does not cut it off.
    minWidth: number === null ? `min(${blankWidth(props.width)}px, 100% - 4px)` : undefined,
    minHeight: props.height ?? ScaleEdgeInset.vlSetWidth(28),
    color: argbToCss(props.color),
    background: argbToCss(props.background),
    borderColor: argbToCss(props.border),
    borderRadius: props.radius,
  }
  return (
    <span className={`${styles.box} ${number === null ? '' : styles.numbered}`} style={style}>
      {number !== null && <span className={styles.number}>{number}</span>}
      {props.children}
    </span>
  )
}
