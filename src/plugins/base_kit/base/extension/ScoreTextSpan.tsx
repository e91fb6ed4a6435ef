import type { CSSProperties, ReactNode } from 'react'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { argbToCss } from '@/toolkit/color.ts'
import { scoreColor } from './scoreColor.ts'

/** A text in the colour of a score. The font size is one of the design. */
export function ScoreTextSpan(
  text: string,
  score: number,
  fontSize: number,
  { fontWeight = 400 }: Pick<CSSProperties, 'fontWeight'> = {},
): ReactNode {
  const style = {
    color: argbToCss(scoreColor(score)),
    fontSize: ScaleEdgeInset.vlSetWidth(fontSize),
    fontWeight,
  }
  return <span style={style}>{text}</span>
}
