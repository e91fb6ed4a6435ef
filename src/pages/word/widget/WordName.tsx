import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import styles from './WordName.module.css'

interface WordNameProps {
  /** A word, a phrase, or how one is spoken. */
  text: string
  isPhrase: boolean
  isBold?: boolean
}

const cardWidth = 335
/** Of a bold letter, against the size of the font. */
const letterWidth = 0.6

/** The size of the font, smaller for a long word, so that it is never broken. */
function sizeOf(text: string, isPhrase: boolean): number {
  const longest = Math.max(1, ...text.split(' ').map(part => part.length))
  return Math.min(isPhrase ? 30 : 42, cardWidth / (longest * letterWidth))
}

/** What a card is about, in the largest letters that fit. */
export function WordName({ text, isPhrase, isBold = true }: WordNameProps) {
  const fontSize = ScaleEdgeInset.vlSetWidth(sizeOf(text, isPhrase))
  return (
    <h2 className={styles.name} style={{ fontSize, fontWeight: isBold ? 700 : 400 }}>
      {text}
    </h2>
  )
}
