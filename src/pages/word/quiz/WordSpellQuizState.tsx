import type { ReactNode } from 'react'
import { playSound } from '@/common/tools/playSound.ts'
import type { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { WordChoiceAnswerCache } from '../model/cache/WordChoiceAnswerCache.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { reportMistakes } from '../utils/reportMistakes.ts'
import type { SpellPage } from './SpellPage.ts'
import type { WordQuizPage } from './WordQuizPage.ts'
import { WordQuizPageState } from './WordQuizPageState.ts'
import { WordSpellItem } from './WordSpellItem.tsx'

/** A quiz in which the pupil puts something together from its parts. It comes back until it is right. */
export abstract class WordSpellQuizState<W extends WordQuizPage = WordQuizPage> extends WordQuizPageState<
  WordChoiceAnswerCache,
  W
> {
  private _allPages: readonly SpellPage[] = []
  /** Those of the round. */
  protected _pageList: readonly SpellPage[] = []

  /** Tells the pupil what to do. */
  protected abstract get hint(): string
  /** What is asked of a word, in the order of the pages. */
  protected abstract pagesOf(word: WordDetailsModel): SpellPage[]
  protected abstract soundOf(page: SpellPage): VLAudioItem

  protected answerTo({ key }: SpellPage): WordChoiceAnswerCache | null {
    return this.answerDataMap.get(key) ?? null
  }

  protected isRight(page: SpellPage): boolean {
    return this.answerTo(page)?.flag ?? false
  }

  /** What was put together wrong is forgotten before it is asked again. */
  private isAnswered(page: SpellPage): boolean {
    return this.isRight(page) || this.answerTo(page)?.selectedSyllables != null
  }

  /** What an answer of an earlier visit leaves to be shown. */
  protected pagesAfter(pages: readonly SpellPage[]): readonly SpellPage[] {
    return pages.filter(page => !this.isRight(page))
  }

  /** A course takes what was spelt by its own route only. */
  protected override get isPlainHomework(): boolean {
    return super.isPlainHomework && !this.widget.courseTask
  }

  protected override newAnswer(): WordChoiceAnswerCache {
    return new WordChoiceAnswerCache()
  }

  protected override isComplete(): boolean {
    return this._allPages.every(page => this.isRight(page))
  }

  protected override isPageAnswered(index: number): boolean {
    const page = this._pageList[index]
    return page !== undefined && this.isAnswered(page)
  }

  override initState(): void {
    const pages = this.widget.words
      .flatMap(word => this.pagesOf(word))
      .filter(({ parts }) => parts.length > 0)
    // A word that stands twice has one answer.
    this._allPages = [...new Map(pages.map(page => [page.key, page])).values()]
    super.initState()
  }

  protected override innerMergeDataFromCache(): void {
    this.askAgain(this.pagesAfter(this._allPages))
  }

  protected override _resetCurrentWordList(): void {
    this.askAgain(this._allPages.filter(page => !this.isRight(page)))
  }

  private askAgain(pages: readonly SpellPage[]) {
    for (const answer of this.answerDataMap.values()) {
      if (answer.flag) continue
      answer.selectedSyllables = null
      answer.shuffledOptions = null
    }
    this.showPages(pages)
  }

  private showPages(pages: readonly SpellPage[]) {
    this._pageList = pages
    this._currentWordList = pages.map(({ word }) => word)
    for (const word of this.widget.words) this.markWord(word)
  }

  protected override markWord(word: WordDetailsModel): void {
    const pages = this._allPages.filter(page => page.word === word)
    word.answer = pages.length > 0 && pages.every(page => this.isRight(page))
    word.isDone = word.answer || pages.some(page => this._pageList.includes(page) && this.isAnswered(page))
    word.wrongNum = pages.reduce((sum, page) => sum + (this.answerTo(page)?.wrongNum ?? 0), 0)
  }

  protected override onWordShown(_word: WordDetailsModel, index: number): void {
    const page = this._pageList[index]
    if (page?.prompt === null) this._play(page)
  }

  /** Only who has asked for a sound hears why there is none. */
  private _play(page: SpellPage, { isAsked = false } = {}) {
    const sound = this.soundOf(page)
    if (!isAsked && !VLString.isNotEmpty(sound.url)) return
    void playSound(sound, this.widget.moduleKey, text => isAsked && this.showMessageDialogSingle(text))
  }

  private _onAnswered(page: SpellPage, picked: string[], offered: string[]) {
    if (this.isAnswered(page)) return
    const isRight = picked.join('') === page.parts.join('')
    const keep = (answer: WordChoiceAnswerCache) => {
      answer.selectedSyllables = picked
      answer.shuffledOptions = offered
    }
    void this.takeAnswer(page.word, isRight, keep, page.key)
  }

  protected override buildItem(_word: WordDetailsModel, index: number): ReactNode {
    const page = this._pageList[index]
    return (
      page && (
        <WordSpellItem
          page={page}
          hint={this.hint}
          answer={this.answerTo(page)}
          onPlay={() => this._play(page, { isAsked: true })}
          onSubmit={(picked, offered) => this._onAnswered(page, picked, offered)}
        />
      )
    )
  }

  /** One answer for each word: right when all its pages are, and as often wrong as the worst of them. */
  protected override get answersOfHomework(): ReadonlyMap<string, WordChoiceAnswerCache> {
    const answers = new Map<string, WordChoiceAnswerCache>()
    for (const page of this._allPages) {
      const found = this.answerTo(page)
      if (!found) continue
      const answer = answers.get(page.word.id ?? '') ?? Object.assign(this.newAnswer(), { flag: true })
      answer.flag &&= found.flag
      answer.wrongNum = Math.max(answer.wrongNum, found.wrongNum)
      answer.score = answer.flag && answer.wrongNum === 0 ? 100 : 0
      answers.set(page.word.id ?? '', answer)
    }
    return answers
  }

  /** A course task without its names takes no answers: the phone keeps them. */
  protected override async sendAnswers(): Promise<boolean> {
    const { courseTask } = this.widget
    return (!courseTask || Boolean(courseTask.id && courseTask.appCourseTaskId)) && super.sendAnswers()
  }

  protected override infoOfAnswer(answer: WordChoiceAnswerCache): JsonMap {
    return this.widget.courseTask ? answer.toJson() : super.infoOfAnswer(answer)
  }

  protected override onHandedIn(): void {
    reportMistakes(this.widget, this.answersOfHomework)
  }

  /** The homework itself shows the result. */
  protected override async toFinishPage(): Promise<void> {
    this.closePage()
  }

  override dispose(): void {
    void VLAudioPlayer.stop()
    super.dispose()
  }
}
