import { useState } from 'react'
import { OralEvaluatedItemRichTextV2 } from '@/common/evaluate/OralEvaluatedItemRichTextV2.ts'
import type { DubSentences } from '@/pages/expand/dubScores.ts'
import { sentenceReport } from '@/pages/expand/sentenceReport.ts'
import { type ReadingData, withoutMarks } from '@/pages/text/model/ReadingData.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import type { OralEvaluatedItemResultParagraphV2 } from '@/plugins/evaluate/OralEvaluatedItemResultParagraphV2.ts'
import styles from './EntryAnswer.module.css'

/** The sentences of a dub, each in the colours of how it was said. */
export const DubAnswer = ({ sentences }: { sentences: DubSentences }) =>
  sentences.items.map(({ id, originalText, translatedText, oralEvaluateTask }) => {
    const report = sentenceReport(oralEvaluateTask?.statusData.lastEvaluatedItem)
    return (
      <div key={id}>
        <p className={styles.sentence}>
          {new OralEvaluatedItemRichTextV2(originalText, report?.wordScoreList ?? [], {}).richText}
        </p>
        {VLString.isNotEmpty(translatedText) && (
          <p className={styles.translation}>{TextSpanUtils.getSpan(translatedText)}</p>
        )}
      </div>
    )
  })

interface ReadingAnswerProps {
  material: ReadingData
  /** Null as long as it is not known how the text was read. */
  result: OralEvaluatedItemResultParagraphV2 | null
}

/** A text in the colours of how it was read, with its translation for whoever wants it. */
export function ReadingAnswer({ material, result }: ReadingAnswerProps) {
  const [showsTranslation, show] = useState(false)
  const { readText, translatedText } = material
  const icon = showsTranslation
    ? 'assets/images/events/ic_eye.png'
    : 'assets/images/events/ic_eye_disable.png'
  return (
    <>
      <p className={styles.text}>
        {result
          ? new OralEvaluatedItemRichTextV2(readText, result.wordScoreList, {}).richText
          : TextSpanUtils.getSpan(readText)}
      </p>
      <button
        type="button"
        aria-expanded={showsTranslation}
        className={styles.switch}
        onClick={() => show(!showsTranslation)}
      >
        <img src={icon} alt="" />
        查看译文
      </button>
      {showsTranslation && (
        <p className={styles.translation}>{TextSpanUtils.getSpan(withoutMarks(translatedText))}</p>
      )}
    </>
  )
}
