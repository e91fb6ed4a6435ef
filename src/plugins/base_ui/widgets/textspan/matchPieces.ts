import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { MarkupParser } from './MarkupParser.ts'
import { RichStyle, type TextStyle } from './RichStyle.ts'

const inColorOf = (style: TextStyle, piece: RichStyle): TextStyle =>
  style && { ...style, color: piece.style?.color ?? style.color }

/** Gives the parts of a scored line the colours of its pieces, and keeps what markup there is in the line. */
export function matchPieces(line: RichStyle): RichStyle[] {
  const pieces = [...(line.children ?? [])].reverse()
  const matched: RichStyle[] = []

  for (const run of MarkupParser.getRichStyleList(line.text, line.style)) {
    const { type, style } = run
    if (type === 'blank' || type === 'image') continue
    const isRuby = type === 'ruby'
    const text = isRuby ? (run.text.split('<rt>')[0] ?? '') : run.text
    const output: RichStyle[] = isRuby ? [] : matched
    let cursor = 0
    for (let piece = pieces.at(-1); piece && cursor < text.length; piece = pieces.at(-1)) {
      const start = text.indexOf(piece.text, cursor)
      if (start < 0) break
      const colored = inColorOf(style, piece)
      if (start > cursor)
        output.push(new RichStyle({ text: text.slice(cursor, start), type, style: colored }))
      cursor = start + piece.text.length
      output.push(
        new RichStyle({
          text: piece.text,
          type,
          style: MarkupParser.setTextStyle(type, colored, piece.text),
        }),
      )
      pieces.pop()
    }
    if (isRuby) {
      matched.push(new RichStyle({ text: run.text, type, style, children: output }))
      continue
    }
    const rest = text.slice(cursor)
    const isEnd = pieces.length === 0 && VLString.isPunctuation(rest)
    if (rest !== '')
      matched.push(new RichStyle({ text: rest, type, style: (isEnd && matched.at(-1)?.style) || style }))
  }
  return matched
}
