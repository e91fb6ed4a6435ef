import { fillGaps } from './fillGaps.ts'
import type { RichStyle, TextStyle } from './RichStyle.ts'
import styles from './spans.module.css'

/** A word with its pinyin above it. */
export function PinyinText({ data, textStyle }: { data: RichStyle; textStyle: TextStyle }) {
  const [base = '', pinyin = ''] = data.text.split('<rt>')
  const pieces = fillGaps(data, base)
  return (
    <ruby className={styles.ruby} style={textStyle ?? undefined}>
      {pieces.map((piece, index) => (
        <span key={index} style={piece.style ?? undefined}>
          {piece.text}
        </span>
      ))}
      <rt className={styles.pinyin}>{pinyin.replaceAll('</rt>', '')}</rt>
    </ruby>
  )
}
