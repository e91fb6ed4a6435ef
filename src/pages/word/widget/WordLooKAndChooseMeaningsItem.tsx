import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import type { OptionsTypeList } from '../model/OptionsTypeList.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { usePronunciation } from './usePronunciation.ts'
import { WordAccentSwitch } from './WordAccentSwitch.tsx'
import { WordChoice } from './WordChoice.tsx'
import styles from './WordLooKAndChooseMeaningsItem.module.css'
import { WordQuizCard } from './WordQuizCard.tsx'

export interface WordMeaningItemProps {
  /** For reports of sounds that fail. */
  moduleKey: ModuleKey
  word: WordDetailsModel
  onChosen: (option: OptionsTypeList) => void
}

const phrase = 12
const cardWidth = 335
/** Of a bold letter, against the size of the font. */
const letterWidth = 0.6

/** The size of the font, smaller for a long word, so that it is never broken. */
function nameSize({ name, materialType }: WordDetailsModel): number {
  const longest = Math.max(1, ...(name ?? '').split(' ').map(part => part.length))
  return Math.min(materialType === phrase ? 30 : 42, cardWidth / (longest * letterWidth))
}

/** Shows a word, and the meanings among which the pupil chooses. */
export function WordLooKAndChooseMeaningsItem({ moduleKey, word, onChosen }: WordMeaningItemProps) {
  const { accent, onSwitch, play } = usePronunciation(word, moduleKey)
  const question = (
    <>
      <h2 className={styles.name} style={{ fontSize: ScaleEdgeInset.vlSetWidth(nameSize(word)) }}>
        {word.name}
      </h2>
      <WordAccentSwitch accent={accent} onSwitch={onSwitch}>
        <button type="button" aria-label="播放" className={styles.sound} onClick={play}>
          <span className={styles.soundMark}>{accent === 1 ? word.enSoundMark : word.usaSoundMark}</span>
          <img src="assets/images/word/单词练习_播放.png" alt="" />
        </button>
      </WordAccentSwitch>
    </>
  )
  return (
    <WordQuizCard question={question}>
      <WordChoice options={word.titleType?.optionsTypeList ?? []} onChosen={onChosen} />
    </WordQuizCard>
  )
}
