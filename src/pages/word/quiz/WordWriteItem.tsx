import { useLayoutEffect, useRef } from 'react'
import { OtpInput } from '@/common/widgets/question/OtpInput.tsx'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import type { Accent } from '../utils/wordSound.ts'
import { WordAccentSwitch } from '../widget/WordAccentSwitch.tsx'
import { WordQuizCard } from './WordQuizCard.tsx'
import { WordSpeaker } from './WordSpeaker.tsx'
import { WordSubmitButton } from './WordSubmitButton.tsx'
import styles from './WordWriteItem.module.css'
import type { WrittenWord } from './WrittenWord.ts'

interface WordWriteItemProps {
  word: WordDetailsModel
  written: WrittenWord
  accent: Accent
  /** The keyboard writes here. */
  isTyping: boolean
  onSwitch: (accent: Accent) => void
  onPlay: () => void
  /** A tap on a box, or beside all of them. */
  onWrite: (index: number | null) => void
  onSubmit: () => void
}

/** Drags in a row that scrolls sideways belong to it, and not to the pager around it. */
function keepDrags(row: HTMLElement): () => void {
  const listening = new AbortController()
  const keep = (event: Event) => {
    if (row.scrollWidth > row.clientWidth) event.stopPropagation()
  }
  for (const type of ['pointerdown', 'touchmove'])
    row.addEventListener(type, keep, { signal: listening.signal, passive: true })
  return () => listening.abort()
}

/** Speaks a word, and has a box for each of its letters. */
export function WordWriteItem({ word, written, accent, isTyping, ...on }: WordWriteItemProps) {
  const row = useRef<HTMLDivElement>(null)
  const { cursor, boxes } = written
  const isChecked = word.isDone

  useLayoutEffect(() => (row.current ? keepDrags(row.current) : undefined), [])
  useLayoutEffect(() => {
    const box = row.current?.children[cursor]
    if (!row.current || !(box instanceof HTMLElement)) return
    const left = box.offsetLeft + box.offsetWidth / 2 - row.current.clientWidth / 2
    row.current.scrollTo({ left, behavior: 'smooth' })
  }, [cursor, isTyping])

  const question = (
    <>
      <WordSpeaker itemKey={word.id} onTap={on.onPlay} />
      <WordAccentSwitch accent={accent} onSwitch={on.onSwitch} />
    </>
  )
  const submit = (
    <WordSubmitButton enabled={written.isFull && !isChecked} aboveKeyboard={isTyping} onTap={on.onSubmit} />
  )
  return (
    <WordQuizCard question={question} footer={submit}>
      <div ref={row} className={styles.letters}>
        {boxes.map(({ leadingGap }, index) => (
          <OtpInput
            key={index}
            letter={written.letterAt(index)}
            index={index}
            focused={isTyping && !isChecked && index === cursor}
            leadingGap={leadingGap}
            isRight={isChecked ? written.isLetterRight(index) : null}
            onTap={on.onWrite}
          />
        ))}
      </div>
      <button type="button" className={styles.hint} disabled={isChecked} onClick={() => on.onWrite(null)}>
        请输入单词
      </button>
    </WordQuizCard>
  )
}
