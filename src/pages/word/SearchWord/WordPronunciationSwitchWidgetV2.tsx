import { useState } from 'react'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import type { SearchWordModel } from './SearchWordModel.ts'
import type { SearchWordPronunciation } from './SearchWordPronunciation.ts'
import styles from './WordPronunciationSwitchWidgetV2.module.css'

interface WordPronunciationSwitchWidgetV2Props {
  word: SearchWordModel
  onPlay?: (pronunciation: SearchWordPronunciation) => void
}

/** Shows one pronunciation of a word. A tap on its name changes to the other one, a tap on the rest plays it. */
export function WordPronunciationSwitchWidgetV2({ word, onPlay }: WordPronunciationSwitchWidgetV2Props) {
  const [pronunciations] = useState(() => word.wordPronunciations ?? [])
  const [selectedIndex, select] = useState(0)
  const shown = pronunciations[selectedIndex]
  if (!shown) return null
  const { soundMark, pronunciation, pronunciationTypeName } = shown
  const name = `${pronunciationTypeName}音`
  const hasSoundMark = StringUtils.isNotEmpty(soundMark)
  const hasSound = StringUtils.isNotEmpty(pronunciation)
  return (
    <div className={styles.pill}>
      {pronunciations.length > 1 ? (
        <button
          type="button"
          className={styles.type}
          onClick={() => select((selectedIndex + 1) % pronunciations.length)}
        >
          <img src="assets/images/public/icon_public_switch_red.png" alt="" />
          {name}
        </button>
      ) : (
        <span className={styles.type}>{name}</span>
      )}
      {(hasSoundMark || hasSound) && (
        <button
          type="button"
          className={styles.sound}
          aria-label={`播放${name}`}
          onClick={() => pronunciation !== null && onPlay?.(shown)}
        >
          {hasSoundMark && (
            <>
              <span>/</span>
              <span className={styles.soundMark}>{soundMark}</span>
            </>
          )}
          {hasSound && (
            <>
              <span>/</span>
              <img src="assets/images/public/icon_public_查看单词_播放音频.png" alt="" />
            </>
          )}
        </button>
      )}
    </div>
  )
}
