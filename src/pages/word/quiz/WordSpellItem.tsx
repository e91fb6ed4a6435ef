import { useState } from 'react'
import { VLList } from '@/plugins/base_kit/base/extension/VLList.ts'
import type { WordChoiceAnswerCache } from '../model/cache/WordChoiceAnswerCache.ts'
import type { SpellPage } from './SpellPage.ts'
import { WordQuizCard } from './WordQuizCard.tsx'
import { WordSpeaker } from './WordSpeaker.tsx'
import styles from './WordSpellItem.module.css'
import { WordSubmitButton } from './WordSubmitButton.tsx'

interface WordSpellItemProps {
  page: SpellPage
  hint: string
  answer: WordChoiceAnswerCache | null
  onPlay: () => void
  onSubmit: (picked: string[], offered: string[]) => void
}

/** The places of the picked parts among the offered ones. A part may be there twice. */
function placesOf(picked: readonly string[], offered: readonly string[]): number[] {
  const places: number[] = []
  for (const part of picked) {
    places.push(offered.findIndex((each, place) => each === part && !places.includes(place)))
  }
  return places
}

/** Speaks or shows something, and offers the parts from which the pupil puts the answer together. */
export function WordSpellItem({ page, hint, answer, onPlay, onSubmit }: WordSpellItemProps) {
  const { parts, prompt, key } = page
  const kept = answer?.selectedSyllables ?? (answer?.flag ? [...parts] : null)
  const [offered] = useState(() => (kept && answer?.shuffledOptions) || VLList.shuffled(parts))
  const [places, setPlaces] = useState(() => placesOf(kept ?? [], offered))
  const isSubmitted = kept !== null
  const picked = places.map(place => offered[place] ?? '')

  const question = (
    <>
      {prompt === null ? (
        <WordSpeaker itemKey={key} onTap={onPlay} />
      ) : (
        <h2 className={styles.prompt}>{prompt}</h2>
      )}
      <p className={styles.hint}>{hint}</p>
    </>
  )
  const submit = (
    <WordSubmitButton
      enabled={picked.length === parts.length}
      submitted={isSubmitted}
      onTap={() => onSubmit(picked, offered)}
    />
  )
  const result = isSubmitted && (answer?.flag ? styles.right : styles.wrong)
  return (
    <WordQuizCard question={question} footer={submit}>
      <div className={styles.parts}>
        {offered.map((part, place) => (
          <button
            key={place}
            type="button"
            className={styles.part}
            aria-pressed={places.includes(place)}
            disabled={isSubmitted}
            onClick={() =>
              setPlaces(before =>
                before.includes(place) ? before.filter(each => each !== place) : [...before, place],
              )
            }
          >
            {part}
          </button>
        ))}
      </div>
      <div className={styles.answer}>
        <output className={`${styles.picked} ${prompt === null ? '' : styles.small} ${result || ''}`}>
          {picked.map((part, index) => (
            <span key={index}>{part}</span>
          ))}
        </output>
        <button type="button" aria-label="清空" disabled={isSubmitted} onClick={() => setPlaces([])}>
          <img src="assets/images/public/icon_clear_gray_72.png" alt="" />
        </button>
      </div>
    </WordQuizCard>
  )
}
