import { memo } from 'react'
import { scoreColor } from '@/plugins/base_kit/base/extension/scoreColor.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { argbToCss } from '@/toolkit/color.ts'
import type { SentenceList } from '../cache/SentenceList.ts'
import type { Sentences } from '../model/Sentences.ts'
import { viewOf } from '../run/resultViews.ts'
import styles from './ReadingSentenceRecordWidget.module.css'
import { type OnLookUp, ScoredText } from './ScoredText.tsx'
import { type ReadSentence, SentenceCard } from './SentenceCard.tsx'
import { Translation } from './Translation.tsx'

interface ReadingSentenceProps extends ReadSentence {
  /** Makes the sentence the current one. Null while the pupil does not choose. */
  onBeActive: ((sentence: Sentences) => void) | null
  onLookUp: OnLookUp
}

function wordsOf({ evaluatingType }: Sentences, answer: SentenceList | null) {
  try {
    return (answer?.ext && viewOf(evaluatingType).wordsOf?.(answer.ext)) ?? null
  } catch (error) {
    VLLog.w('text-run', String(error))
    return null
  }
}

/** The card of a sentence that is read aloud after its model. Redrawn only when something of it has changed. */
export const ReadingSentenceRecordWidget = memo(function ReadingSentenceRecordWidget({
  sentence,
  answer,
  isLocked,
  showTranslation,
  onBeActive,
  onLookUp,
  ...card
}: ReadingSentenceProps) {
  const shown = isLocked ? null : answer
  const score = answer?.score ?? null
  const isOneColor = shown !== null && viewOf(sentence.evaluatingType).wordsOf === null
  return (
    <SentenceCard
      {...card}
      score={score}
      isLocked={isLocked}
      onTap={onBeActive && (() => onBeActive(sentence))}
    >
      <p
        className={styles.text}
        style={isOneColor ? { color: argbToCss(scoreColor(score ?? 0)) } : undefined}
      >
        <ScoredText text={sentence.originalText ?? ''} words={wordsOf(sentence, shown)} onLookUp={onLookUp} />
      </p>
      {showTranslation && <Translation text={sentence.translatedText} />}
    </SentenceCard>
  )
})
