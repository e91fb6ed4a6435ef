import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { usePronunciation } from './usePronunciation.ts'
import { WordAccentSwitch } from './WordAccentSwitch.tsx'
import styles from './WordPronunciation.module.css'

interface WordPronunciationProps {
  word: WordDetailsModel
  /** For reports of sounds that fail. */
  moduleKey: ModuleKey
}

/** How a word is spoken: to be read, to be heard, and in either accent. */
export function WordPronunciation({ word, moduleKey }: WordPronunciationProps) {
  const { accent, onSwitch, play } = usePronunciation(word, moduleKey)
  return (
    <WordAccentSwitch accent={accent} onSwitch={onSwitch}>
      <button type="button" aria-label="播放" className={styles.sound} onClick={play}>
        <span className={styles.soundMark}>{accent === 1 ? word.enSoundMark : word.usaSoundMark}</span>
        <img src="assets/images/word/单词练习_播放.png" alt="" />
      </button>
    </WordAccentSwitch>
  )
}
