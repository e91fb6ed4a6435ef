import type { CSSProperties } from 'react'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { argbToCss } from '@/toolkit/color.ts'
import styles from './ScoreWidgetPhoneme.module.css'

interface ScoreWidgetPhonemeProps {
  /** From 0 to 1. */
  value: number
  /** Colours are 0xAARRGGBB. */
  color: number
  trackColor: number
  /** In lengths of the design. */
  thickness?: number
  /** It fills from below, not from the left. */
  vertical: boolean
}

/** A score as a bar that fills the height or the width that it is given. */
export function ScoreWidgetPhoneme(props: ScoreWidgetPhonemeProps) {
  const { value, color, trackColor, thickness = 8, vertical } = props
  const across = vertical ? 'width' : 'height'
  const along = vertical ? 'height' : 'width'
  const percent = Math.min(Math.max(value, 0), 1) * 100
  const track: CSSProperties = {
    background: argbToCss(trackColor),
    [across]: ScaleEdgeInset.vlSetWidth(thickness),
    [along]: '100%',
  }
  const fill: CSSProperties = { background: argbToCss(color), [across]: '100%', [along]: `${percent}%` }
  return (
    <div className={styles.track} style={track} role="img" aria-label={`${percent.toFixed(0)}分`}>
      <div className={styles.fill} style={fill} />
    </div>
  )
}
