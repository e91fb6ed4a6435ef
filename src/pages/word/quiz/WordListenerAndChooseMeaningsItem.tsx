import { usePronunciation } from '../widget/usePronunciation.ts'
import { WordAccentSwitch } from '../widget/WordAccentSwitch.tsx'
import { WordChoice } from './WordChoice.tsx'
import type { WordMeaningItemProps } from './WordLooKAndChooseMeaningsItem.tsx'
import { WordQuizCard } from './WordQuizCard.tsx'
import { WordSpeaker } from './WordSpeaker.tsx'

/** Speaks a word without showing it, and offers the meanings among which the pupil chooses. */
export function WordListenerAndChooseMeaningsItem({ moduleKey, word, onChosen }: WordMeaningItemProps) {
  const { accent, onSwitch, play } = usePronunciation(word, moduleKey, '播放音频异常')
  const question = (
    <>
      <WordSpeaker itemKey={word.id} onTap={play} />
      <WordAccentSwitch accent={accent} onSwitch={onSwitch} />
    </>
  )
  return (
    <WordQuizCard question={question}>
      <WordChoice options={word.titleType?.optionsTypeList ?? []} onChosen={onChosen} />
    </WordQuizCard>
  )
}
