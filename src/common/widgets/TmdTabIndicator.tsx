import { argbToCss } from '@/toolkit/color.ts'
import { type TabIndicatorProps, tabIndicatorStyle } from './tabIndicatorStyle.ts'

/** Marks a tab with a short straight line. */
export function TmdTabIndicator(props: TabIndicatorProps) {
  const { borderSide, width } = props
  const height = borderSide.width
  const look = { width, height, borderRadius: height / 2, background: argbToCss(borderSide.color) }
  return <div style={{ ...tabIndicatorStyle(props), ...look }} />
}
