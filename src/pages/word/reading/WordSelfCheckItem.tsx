import { useState } from 'react'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { WordMaterial } from '@/pages/enum/WordMaterial.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { WordName } from '../widget/WordName.tsx'
import { WordPronunciation } from '../widget/WordPronunciation.tsx'
import { WordCardFrame } from './WordCardFrame.tsx'
import styles from './WordSelfCheckItem.module.css'

interface WordSelfCheckItemProps {
  moduleKey: ModuleKey
  word: WordDetailsModel
  /** Runs once, with whether the pupil knows the word. */
  onResult: (isFamiliar: boolean) => void
}

const choices = [
  { value: false, text: '不认识', look: styles.unknown, icon: 'assets/images/word/单词练习记录_错.png' },
  { value: true, text: '认识', look: styles.known, icon: 'assets/images/word/单词练习记录_对.png' },
]

/** Asks whether the pupil knows a word. */
export function WordSelfCheckItem({ moduleKey, word, onResult }: WordSelfCheckItemProps) {
  const [result, setResult] = useState<boolean | null>(null)
  const choose = (value: boolean) => {
    if (result !== null) return
    setResult(value)
    onResult(value)
  }
  return (
    <WordCardFrame
      className={styles.word}
      word={
        <>
          <WordName text={word.name ?? ''} isPhrase={word.materialType !== WordMaterial.word} />
          <WordPronunciation word={word} moduleKey={moduleKey} />
        </>
      }
    >
      <div className={styles.choices}>
        {choices.map(({ value, text, look, icon }) => (
          <button
            key={text}
            type="button"
            aria-pressed={result === value}
            className={`${styles.choice} ${result === value ? look : ''}`}
            onClick={() => choose(value)}
          >
            {result === value && <img src={icon} alt="" />}
            {text}
          </button>
        ))}
      </div>
    </WordCardFrame>
  )
}
