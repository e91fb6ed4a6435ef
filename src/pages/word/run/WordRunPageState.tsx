import type { ReactNode } from 'react'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { ChoiceDialog } from '@/common/utils/dialog/ChoiceDialog.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import type { WordQuizPage } from '../quiz/WordQuizPage.ts'
import { WordItemWidget } from '../widget/WordItemWidget.tsx'
import { WordResultUIParams } from '../widget/WordResultUIParams.ts'
import { showHalfwayExit } from './showHalfwayExit.tsx'
import { WordRunFrame } from './WordRunFrame.tsx'
import styles from './WordRunPageState.module.css'
import { WordRunState } from './WordRunState.ts'

/** The screen of every practice with words: one card a page, the list of all words, and the way out. */
export abstract class WordRunPageState<
  Answer extends { score: number | null },
  W extends WordQuizPage = WordQuizPage,
> extends WordRunState<Answer, W> {
  /** The words of the round, one a page. A word with several pages is there several times. */
  protected _currentWordList: readonly WordDetailsModel[] = []
  /** A card belongs to a word and a round. */
  protected _round = 0
  /** Fills `_currentWordList` for the next round. */
  protected abstract _resetCurrentWordList(): void
  /** Goes on where the pupil has left a homework. */
  protected abstract innerMergeDataFromCache(): void
  /** On from the page on show, whose word is answered. */
  protected abstract _toNext(): Promise<void>
  protected abstract buildItem(word: WordDetailsModel, index: number): ReactNode

  /** Shown when no word can be practised. */
  protected readonly emptyText: string = ''

  protected get title(): string {
    return this.examType.label
  }

  /** How the lists show the words. */
  protected get rowParams(): WordResultUIParams {
    return WordResultUIParams.wordSelectionResultUIParams
  }

  /** Whether the pupil is through with a page, for the counter. */
  protected isPageDone(index: number): boolean {
    return this._currentWordList[index]?.isDone ?? false
  }

  protected override isPageAnswered(index: number): boolean {
    return this._currentWordList[index]?.isDone ?? false
  }

  protected override get pageCount(): number {
    return this._currentWordList.length
  }

  protected override pageKey(index: number): string {
    return `${this._currentWordList[index]?.id}_${index}_${this._round}`
  }

  protected override buildPage(index: number): ReactNode {
    const word = this._currentWordList[index]
    return word && this.buildItem(word, index)
  }

  protected override onPageShown(index: number): void {
    const word = this._currentWordList[index]
    if (word) this.onWordShown(word, index)
  }

  /** The page of a word has come up: on opening, by a swipe, or because the quiz has gone on. */
  protected onWordShown(_word: WordDetailsModel, _index: number): void {}

  protected override get isUntouched(): boolean {
    return this.begunWords.length === 0
  }

  /** The words that the way out counts as missing. */
  protected override get remainingCount(): number {
    return this._currentWordList.length - this.getDoneCountThisRound()
  }

  /** The words that the way out lists. */
  protected get listedWords(): readonly WordDetailsModel[] {
    return this._currentWordList
  }

  override initState(): void {
    super.initState()
    this.openAnswers()
    if (this.answerDataMap.size > 0) this.mergeDataFromCache()
    else this._resetCurrentWordList()
    this.openPages()
  }

  protected getDoneCountThisRound(): number {
    return this._currentWordList.filter((_, index) => this.isPageDone(index)).length
  }

  protected getProgressText(): string {
    return `${this.getDoneCountThisRound()}/${this._currentWordList.length}`
  }

  /** The pupil has closed the sheet of what is missing without a choice. */
  protected onHalfwayClosed(): void {}

  /** Tells what is missing. Whoever goes on or only closes the sheet is back at the questions. */
  protected override async _halfwayExit(count: number): Promise<void> {
    if (this.pageName) ReportManager.getInstance().addPagePath(PageName.quitUnfinishedWord)
    const sheet = showHalfwayExit(this.context, {
      count,
      isKept: this.isKept,
      rows: this.rowsOf(this.listedWords),
      onQuit: () => void this.saveAnswer(),
      onContinue: () => {
        if (this._currentIndex < 0 || this.isPageAnswered(this._currentIndex)) void this._toNext()
      },
      onClose: () => this.mounted && this.onHalfwayClosed(),
    })
    await this.whileAway(sheet)
  }

  protected _showWordList(): void {
    const rows = this.rowsOf(this._currentWordList).map(row => <div className={styles.row}>{row}</div>)
    ChoiceDialog.showListWidget(this.context, rows, index => {
      const open = this.findFirstNotDoneItem()
      if (open >= 0 && index > open) this.toast('请先完成前面的学习')
      else this._pageController.jumpToPage(index)
    })
  }

  override widgetOfContent(): ReactNode {
    if (this._alreadyFinished) return null
    if (this._currentWordList.length === 0) return <p className={styles.empty}>{this.emptyText}</p>
    return this.widgetOfPages()
  }

  override build(): ReactNode {
    const progress = (
      <button type="button" className={styles.progress} onClick={() => this._showWordList()}>
        {this.getProgressText()}
        <img src="assets/images/word/单词练习_展开列表.png" alt="单词列表" />
      </button>
    )
    return (
      <WordRunFrame title={this.title} progress={progress} onLeave={() => this._pop()}>
        {this.widgetOfContent()}
      </WordRunFrame>
    )
  }

  private mergeDataFromCache(): void {
    try {
      this.innerMergeDataFromCache()
    } catch (error) {
      ReportManager.getInstance().handleGeneralError(this.widget.moduleKey.value, '21000', error)
    }
  }

  private rowsOf(words: readonly WordDetailsModel[]): ReactNode[] {
    const params = { ...this.rowParams, doneByResult: false }
    return words.map((word, index) => (
      <WordItemWidget key={index} index={index + 1} word={word} params={params} />
    ))
  }
}
