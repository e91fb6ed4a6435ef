import type { ReactNode } from 'react'
import { PageName } from '@/pages/enum/PageName.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import type { WordChoiceAnswerCache } from './model/cache/WordChoiceAnswerCache.ts'
import type { WordsAnswerCacheModel } from './model/cache/WordsAnswerCacheModel.ts'
import type { WordDetailsModel } from './model/WordDetailsModel.ts'
import { WordChoiceQuizState } from './quiz/WordChoiceQuizState.ts'
import { WordLooKAndChooseMeaningsItem } from './quiz/WordLooKAndChooseMeaningsItem.tsx'
import { WordQuizPage } from './quiz/WordQuizPage.ts'

/** The pupil reads a word and chooses its meaning. */
export class WordLookAndChooseMeaningsPage extends WordQuizPage {
  override createState() {
    return new _WordLookAndChooseMeaningsPageState()
  }
}

class _WordLookAndChooseMeaningsPageState extends WordChoiceQuizState {
  override readonly examType = WordExamType.wordLookAndChoiceMeanings
  protected override readonly pageName = PageName.chooseMeaningForWord

  protected override answersIn(cache: WordsAnswerCacheModel): Map<string, WordChoiceAnswerCache> {
    cache.lookAndChooseMeaning ??= new Map()
    return cache.lookAndChooseMeaning
  }

  protected override buildItem(word: WordDetailsModel): ReactNode {
    return (
      <WordLooKAndChooseMeaningsItem
        moduleKey={this.widget.moduleKey}
        word={word}
        onChosen={option => this.onAnswered(word, option)}
      />
    )
  }
}
