import { memo, useState } from 'react'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import type { Sentences } from '../model/Sentences.ts'
import { firstWordOf } from '../run/firstWordOf.ts'
import styles from './ReciteSentenceRecordWidget.module.css'
import { type ReadSentence, SentenceCard } from './SentenceCard.tsx'

interface ReciteSentenceProps extends ReadSentence {
  onBeActive: (sentence: Sentences) => void
}

/** The card of a sentence that the pupil says by heart. It gives away no more than the first word. */
export const ReciteSentenceRecordWidget = memo(function ReciteSentenceRecordWidget({
  sentence,
  answer,
  showTranslation,
  onBeActive,
  ...card
}: ReciteSentenceProps) {
  const [showFirstWord, setShowFirstWord] = useState(false)
  return (
    <SentenceCard {...card} score={answer?.score ?? null} onTap={() => onBeActive(sentence)}>
      {showTranslation && (
        <p className={styles.translation}>{TextSpanUtils.getSpan(sentence.translatedText ?? '')}</p>
      )}
      <button
        type="button"
        className={`${styles.hint} ${showFirstWord ? styles.word : ''}`}
        onClick={() => setShowFirstWord(!showFirstWord)}
      >
        {showFirstWord ? (
          firstWordOf(sentence.originalText)
        ) : (
          <>
            <img src="assets/images/text/句子背诵_提示.png" alt="" />
            提示首词
          </>
        )}
      </button>
    </SentenceCard>
  )
})
