import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { OptionsTypeList } from '../model/OptionsTypeList.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { WordName } from '../widget/WordName.tsx'
import { WordPronunciation } from '../widget/WordPronunciation.tsx'
import { WordChoice } from './WordChoice.tsx'
import { WordQuizCard } from './WordQuizCard.tsx'

export interface WordMeaningItemProps {
  /** For reports of sounds that fail. */
  moduleKey: ModuleKey
  word: WordDetailsModel
  onChosen: (option: OptionsTypeList) => void
}

/** Shows a word, and the meanings among which the pupil chooses. */
export function WordLooKAndChooseMeaningsItem({ moduleKey, word, onChosen }: WordMeaningItemProps) {
  const question = (
    <>
      <WordName text={word.name ?? ''} isPhrase={word.isPhrase} />
      <WordPronunciation word={word} moduleKey={moduleKey} />
    </>
  )
  return (
    <WordQuizCard question={question}>
      <WordChoice options={word.titleType?.optionsTypeList ?? []} onChosen={onChosen} />
    </WordQuizCard>
  )
}
