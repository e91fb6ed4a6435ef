import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { WordChoiceAnswerCache } from '../model/cache/WordChoiceAnswerCache.ts'
import type { OptionsTypeList } from '../model/OptionsTypeList.ts'
import type { TitleType } from '../model/TitleType.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { reportMistakes } from '../utils/reportMistakes.ts'
import { WordQuizPageState } from './WordQuizPageState.ts'

/** A quiz in which the pupil chooses from options. A word comes back until it has been answered right. */
export abstract class WordChoiceQuizState extends WordQuizPageState<WordChoiceAnswerCache> {
  protected override readonly emptyText = '暂无可练习单词'

  /** The question whose options are offered. */
  protected getOptions({ titleType }: WordDetailsModel): TitleType | null {
    return titleType
  }

  /** Without a right option a word would come back for ever. */
  protected override get askedWords(): readonly WordDetailsModel[] {
    return super.askedWords.filter(word =>
      this.getOptions(word)?.optionsTypeList?.some(({ answer }) => answer),
    )
  }

  protected onAnswered(word: WordDetailsModel, option: OptionsTypeList): void {
    const question = this.getOptions(word)
    void this.takeAnswer(word, option.answer === true, answer => {
      answer.answer = question
      for (const each of question?.optionsTypeList ?? []) each.isChoice = each === option
    })
  }

  protected override newAnswer(): WordChoiceAnswerCache {
    return new WordChoiceAnswerCache()
  }

  protected override isComplete(): boolean {
    return this._currentWordList.every(({ answer }) => answer)
  }

  protected override _resetCurrentWordList(): void {
    this._currentWordList = this.askedWords.filter(({ answer }) => !answer)
    for (const word of this._currentWordList) this._resetItem(word)
  }

  protected override _resetItem(word: WordDetailsModel): void {
    super._resetItem(word)
    for (const option of this.getOptions(word)?.optionsTypeList ?? []) option.isChoice = false
  }

  protected override restoreItem(word: WordDetailsModel, answer: WordChoiceAnswerCache): void {
    super.restoreItem(word, answer)
    const kept = answer.answer?.optionsTypeList ?? []
    for (const option of this.getOptions(word)?.optionsTypeList ?? []) {
      option.isChoice = kept.find(({ id }) => id === option.id)?.isChoice ?? false
    }
  }

  /** The answers are also kept as a document in the object storage. */
  protected override async documentOf(info: string, score: number) {
    if (score > 100) VLLog.e('word-exam', `分数大于100: score=${score}, words=${info}`)
    else VLLog.d('word-exam', `score=${score}, words=${info}`)
    const infoURL = await this.uploadAnswers(info)
    return infoURL === null ? null : { info, infoURL }
  }

  protected override onHandedIn(): void {
    reportMistakes(this.widget, this.answersOfHomework)
  }
}
