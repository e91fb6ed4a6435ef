import type { ReactNode } from 'react'
import { WordUtils } from '@/common/utils/WordUtils.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import type { WordChoiceAnswerCache } from './model/cache/WordChoiceAnswerCache.ts'
import type { WordsAnswerCacheModel } from './model/cache/WordsAnswerCacheModel.ts'
import type { TitleType } from './model/TitleType.ts'
import type { WordDetailsModel } from './model/WordDetailsModel.ts'
import { WordChoice } from './quiz/WordChoice.tsx'
import { WordChoiceQuizState } from './quiz/WordChoiceQuizState.ts'
import { WordQuizCard } from './quiz/WordQuizCard.tsx'
import { WordQuizPage } from './quiz/WordQuizPage.ts'

/** The pupil reads a meaning and chooses the word. */
export class WordLookAndChoicePage extends WordQuizPage {
  override createState() {
    return new _WordLookAndChoicePageState()
  }
}

class _WordLookAndChoicePageState extends WordChoiceQuizState {
  override readonly examType = WordExamType.wordLookAndChoice
  protected override readonly pageName = PageName.chooseWordForMeaning

  protected override answersIn(cache: WordsAnswerCacheModel): Map<string, WordChoiceAnswerCache> {
    cache.lookAndChooseWord ??= new Map()
    return cache.lookAndChooseWord
  }

  protected override getOptions({ chooseWordTitleType, titleType }: WordDetailsModel): TitleType | null {
    return (this.isHomework ? chooseWordTitleType : null) ?? titleType
  }

  protected override buildItem(word: WordDetailsModel): ReactNode {
    const { paraphrase, standardParaphrase, textBookParaphrase, translate } = word
    const meaning = WordUtils.showTranslate(paraphrase, standardParaphrase, textBookParaphrase, translate, {
      style: { fontSize: ScaleEdgeInset.vlSetWidth(20), color: '#333' },
    })
    return (
      <WordQuizCard question={<p>{meaning}</p>}>
        <WordChoice
          options={this.getOptions(word)?.optionsTypeList ?? []}
          onChosen={option => this.onAnswered(word, option)}
        />
      </WordQuizCard>
    )
  }
}
