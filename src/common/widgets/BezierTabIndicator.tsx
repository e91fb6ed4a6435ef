import { argbToCss } from '@/toolkit/color.ts'
import { type TabIndicatorProps, tabIndicatorStyle } from './tabIndicatorStyle.ts'

/** Marks a tab with a short smile. */
export function BezierTabIndicator(props: TabIndicatorProps) {
  const { borderSide, width } = props
  const height = borderSide.width
  const line = height * 0.65
  const top = line / 2
  const bend = 2 * (height - top) - top
  return (
    <svg width={width} height={height} style={tabIndicatorStyle(props)} aria-hidden="true">
      <path
        d={`M${top} ${top}Q${width / 2} ${bend} ${width - top} ${top}`}
        fill="none"
        stroke={argbToCss(borderSide.color)}
        strokeWidth={line}
        strokeLinecap="round"
      />
    </svg>
  )
}
