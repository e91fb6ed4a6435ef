import { argbToCss } from '@/toolkit/color.ts'
import styles from './LinkLines.module.css'
import type { VLLineItem, VLLinePoint } from './VLLineItem.ts'

/** Of the columns, in lengths of the design. */
const itemHeight = 130
const gap = 10

/** The letters of the drawing follow the size of the screen. WebKit knows no `rem` in drawings. */
const em = (length: number) => `${length / 16}em`
const across = ({ column }: VLLinePoint) => (column === 'left' ? '0%' : '100%')
const down = ({ row }: VLLinePoint) => em(row * (itemHeight + gap) + itemHeight / 2)

/** Fills the space between the columns. A label stands where the line leaves the left one, clear of other lines. */
export function LinkLines({ lines }: { lines: readonly VLLineItem[] }) {
  return (
    <svg className={styles.lines} aria-hidden>
      {lines.map(({ start, end, color }, index) => (
        <g key={index} stroke={argbToCss(color)} fill={argbToCss(color)}>
          <line x1={across(start)} y1={down(start)} x2={across(end)} y2={down(end)} strokeWidth={em(2)} />
          <circle cx={across(start)} cy={down(start)} r={em(3)} />
          <circle cx={across(end)} cy={down(end)} r={em(3)} />
        </g>
      ))}
      {lines.map(({ start, end, label, color }, index) => {
        if (!label) return null
        const left = start.column === 'left' ? start : end
        return (
          <g key={index}>
            <circle cx={across(left)} cy={down(left)} r={em(10)} fill={argbToCss(color)} />
            <text x={across(left)} y={down(left)} className={styles.label}>
              <tspan dy="0.35em">{label}</tspan>
            </text>
          </g>
        )
      })}
    </svg>
  )
}
