import { memo } from 'react'
import { type ReadingData, withoutMarks } from '@/pages/text/model/ReadingData.ts'
import { RichWord } from '@/plugins/base_ui/widgets/textspan/RichWord.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import { VLRichText } from '@/plugins/base_ui/widgets/textspan/VLRichText.tsx'
import styles from './HeardText.module.css'

interface HeardTextProps {
  text: ReadingData
  /** The place of the sentence that is heard, or was last. */
  selected: number
}

/** The codes of the colours for words that have no score. */
const heard = -1
const silent = -4

/** A text in which the sentence that is heard stands out. */
export const HeardText = memo(function HeardText({ text, selected }: HeardTextProps) {
  const shown = withoutMarks(text.originalText)
  const words = (text.sentences ?? []).flatMap(({ originalText }, index) =>
    RichWord.splitSentences(originalText, index === selected ? heard : silent),
  )
  return (
    <div className={styles.text}>
      {words.length > 0 ? new VLRichText(shown, words, {}).richText : TextSpanUtils.getSpan(shown)}
    </div>
  )
})
