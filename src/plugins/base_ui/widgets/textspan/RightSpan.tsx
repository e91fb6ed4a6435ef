import type { ReactNode } from 'react'
import { fillGaps } from './fillGaps.ts'
import { MarkupParser } from './MarkupParser.ts'
import type { RichStyle } from './RichStyle.ts'
import styles from './spans.module.css'
import { TextRun } from './TextRun.tsx'

interface RightSpanProps {
  style: RichStyle
  onTapBlock?: ((word: string) => void) | undefined
  /** Shown when the line has no scored pieces. */
  children: ReactNode
}

/** A line of its own at the right end, such as the name under a letter. */
export function RightSpan({ style, onTapBlock, children }: RightSpanProps) {
  return (
    <span className={`${styles.line} ${styles.right}`} style={style.style ?? undefined}>
      {style.children?.length ? <Pieces line={style} onTapBlock={onTapBlock} /> : children}
    </span>
  )
}

function Pieces({ line, onTapBlock }: { line: RichStyle } & Pick<RightSpanProps, 'onTapBlock'>) {
  const text = MarkupParser.convertRemoveLabel(line.text, { type: 'color', removeRt: true })
  return fillGaps(line, text).map((piece, index) => (
    <TextRun
      key={index}
      style={piece.style}
      onTap={onTapBlock && line.children?.includes(piece) ? () => onTapBlock(piece.text) : undefined}
    >
      {piece.text}
    </TextRun>
  ))
}
