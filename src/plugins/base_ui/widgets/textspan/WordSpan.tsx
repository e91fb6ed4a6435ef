import type { ReactNode } from 'react'
import { cleanWord } from './cleanWord.ts'
import type { RichStyle } from './RichStyle.ts'
import { TextRun } from './TextRun.tsx'

interface WordSpanProps {
  style: RichStyle
  onTapBlock?: ((word: string) => void) | undefined
  /** Shown when the word has no pieces. */
  children: ReactNode
}

/** A group of pieces that takes taps as one word. */
export function WordSpan({ style, onTapBlock, children }: WordSpanProps) {
  const pieces = style.children
  const word = pieces?.map(piece => piece.text).join('') ?? style.text
  return (
    <TextRun style={style.style} onTap={onTapBlock && (() => onTapBlock(cleanWord(word)))}>
      {pieces?.map((piece, index) => (
        <TextRun key={index} style={piece.style}>
          {piece.text}
        </TextRun>
      )) ?? children}
    </TextRun>
  )
}
