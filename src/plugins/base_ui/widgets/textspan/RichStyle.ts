import type { CSSProperties } from 'react'
import type { StringRange } from '@/plugins/base_kit/base/extension/StringRange.ts'
import { VLIterable } from '@/plugins/base_kit/base/extension/VLIterable.ts'
import type { StyleType } from './StyleType.ts'

/** The look of a text; null takes that of the surroundings. */
export type TextStyle = CSSProperties | null

/** A stretch of text with one look. */
export class RichStyle {
  readonly text: string
  readonly type: StyleType
  readonly style: TextStyle
  /** The coloured pieces of a centred, right-aligned or pinyin run. */
  readonly children: readonly RichStyle[] | null
  /** Where an alternative took the place of its brackets. */
  readonly removeTextRanges: readonly StringRange[] | null

  constructor({
    text,
    type,
    style = null,
    children = null,
    removeTextRanges = null,
  }: Pick<RichStyle, 'text' | 'type'> & Partial<RichStyle>) {
    this.text = text
    this.type = type
    this.style = style
    this.children = children
    this.removeTextRanges = removeTextRanges
  }

  /** The replacement that reaches over the index, its end included. */
  findRemoveTextRangeBy(index: number): StringRange | null {
    const ranges = this.removeTextRanges ?? []
    return VLIterable.firstWhereOrNull(ranges, ({ start, end }) => start <= index && index <= end)
  }
}
