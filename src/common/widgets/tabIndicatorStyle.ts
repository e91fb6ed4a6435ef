import type { CSSProperties } from 'react'
import type { Insets } from '@/toolkit/ScreenMetrics.ts'

/** Lengths are logical pixels, used as they are. */
export interface TabIndicatorProps {
  borderSide: { color: number; width: number }
  width: number
  /** What is taken off the tab before the mark is centred at its bottom. */
  insets?: Insets
}

const none: Insets = { left: 0, top: 0, right: 0, bottom: 0 }

export const tabIndicatorStyle = ({ width, insets = none }: TabIndicatorProps): CSSProperties => ({
  position: 'absolute',
  bottom: insets.bottom,
  left: (insets.left - insets.right - width) / 2,
})
