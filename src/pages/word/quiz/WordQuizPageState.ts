import { playAnswerSound } from '@/common/tools/playAnswerSound.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { type JsonMap, toJsonText } from '@/platform/json.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { whenUncovered } from '@/toolkit/seen.ts'
import type { WordAnswerCache } from '../model/cache/WordAnswerCache.ts'
import { WordAnswerData } from '../model/cache/WordAnswerData.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { WordRunPageState } from '../run/WordRunPageState.tsx'
import {
  type WordDocument,
  wordGroupRequest,
  wordHomeworkRequest,
  wordPracticeRequest,
} from '../utils/wordSaveRequests.ts'
import { WordDetailsPage } from '../WordDetailsPage.tsx'
import type { WordQuizPage } from './WordQuizPage.ts'

/** How long the pupil sees whether an answer was right, in milliseconds. */
const resultTime = 1000

/**
 * The screen of every quiz with words: one card a page, the words not yet known coming back in further rounds.
 *
 * A mode is a `WordQuizPage` with a state that derives from this class. It gives `examType`, `answersIn` and
 * `newAnswer` (how it keeps answers), `_resetCurrentWordList` (the words of the next round), `isComplete`, and
 * `buildItem`, the card of a word. Once the pupil has answered, the card calls `takeAnswer`, and the frame does the
 * rest. All else that a mode may do in its own way is a protected member with a usual form.
 */
export abstract class WordQuizPageState<
  Answer extends WordAnswerCache<unknown>,
  W extends WordQuizPage = WordQuizPage,
> extends WordRunPageState<Answer, W> {
  protected abstract newAnswer(): Answer

  /** Whether a word that was answered wrong is explained before the quiz goes on. */
  protected explains(_word: WordDetailsModel): boolean {
    return true
  }

  /** The words that can be answered. */
  protected get askedWords(): readonly WordDetailsModel[] {
    return this.widget.words
  }

  /** How many rounds a word has been answered in. */
  protected getItemRound({ wrongNum, answer }: WordDetailsModel): number {
    return wrongNum + (answer ? 1 : 0)
  }

  /**
   * Notes the answer to a word, and what else the mode keeps of it. The host gets it before the pupil sees the
   * result, since the app may be closed at any moment.
   */
  protected noteAnswer(
    word: WordDetailsModel,
    isRight: boolean,
    keep: (answer: Answer) => void,
    key = word.id ?? '',
  ): void {
    const answer = this.answerDataMap.get(key) ?? this.newAnswer()
    if (!isRight) answer.wrongNum += 1
    answer.flag = isRight
    answer.score = isRight && answer.wrongNum === 0 ? 100 : 0
    keep(answer)
    this.answerDataMap.set(key, answer)
    this._pageStatusData.refreshCache = true
    this.markWord(word, answer)
    void this.keepAnswers()
  }

  protected markWord(word: WordDetailsModel, { flag, wrongNum }: Answer): void {
    word.isDone = true
    word.answer = flag
    word.wrongNum = wrongNum
  }

  /** Makes a word wait for its answer. */
  protected _resetItem(word: WordDetailsModel): void {
    word.isDone = false
  }

  protected restoreItem(word: WordDetailsModel, answer: Answer): void {
    this.markWord(word, answer)
    word.isDone = answer.flag
    word.score = answer.score
  }

  /** Also the round goes on. */
  protected override innerMergeDataFromCache(): void {
    const { askedWords: words } = this
    for (const word of words) {
      const answer = this.answerDataMap.get(word.id ?? '')
      if (answer) this.restoreItem(word, answer)
    }
    const round = Math.max(0, ...words.map(this.getItemRound))
    const isAnswered = (word: WordDetailsModel) => this.getItemRound(word) === round
    if (words.every(word => word.answer || isAnswered(word))) {
      this._resetCurrentWordList()
      return
    }
    for (const word of words.filter(({ answer }) => !answer)) {
      if (isAnswered(word)) word.isDone = true
      else this._resetItem(word)
    }
    this._currentWordList = words.filter(word => !word.isDone || isAnswered(word))
  }

  /**
   * Takes the pupil's answer to the word on show: keeps it, lets it be heard and seen, and goes on after a moment.
   * `keep` adds to the answer what the mode keeps of it.
   */
  protected async takeAnswer(
    word: WordDetailsModel,
    isRight: boolean,
    keep: (answer: Answer) => void,
    key = word.id ?? '',
  ): Promise<void> {
    if (this.isLeaving) return
    const { _currentIndex: index, _round: round } = this
    const isOver = () =>
      !this.mounted || this.isLeaving || this._round !== round || this._currentIndex > index
    this.noteAnswer(word, isRight, keep, key)
    playAnswerSound(isRight)
    this.setState()
    await new Promise(resolve => setTimeout(resolve, resultTime))
    if (isOver()) return
    await whenUncovered(this.context)
    if (isOver()) return
    if (!isRight && this.explains(word)) await this._showWord(word)
    if (!isOver()) await this._toNext(index)
  }

  protected async _showWord(known: WordDetailsModel): Promise<void> {
    const options = { fromPractice: true, isWordPhrase: known.isPhrase, known }
    await new WordDetailsPage(this.widget.moduleKey, known.id ?? '', options).beingPush(this.context)
  }

  /** To the next page, into another round, or to the end of the run. */
  protected override async _toNext(from = this._currentIndex): Promise<void> {
    let next = from + 1
    if (next >= this._currentWordList.length) {
      if (this.isComplete()) {
        await this.saveAnswer()
        return
      }
      this._resetCurrentWordList()
      this._currentIndex = -1
      this._round += 1
      next = 0
    }
    this.lockPages()
    this.setState()
    if (this._pageController.page === next) this._pageViewOnPageEndChanged(next, { isReturn: false })
    else this._pageController.jumpToPage(next)
  }

  /** Whether the answers are those of a plain word homework, which has a route of its own, also in a course. */
  protected get isPlainHomework(): boolean {
    return this.widget.homeworkType === HomeworkType.word
  }

  /** The kind of exercise that the answers to a course task are handed in as. */
  protected get courseFlag(): number | null {
    return this.widget.courseTask?.flag ?? null
  }

  /** What is handed in of one answer, unless the homework is a plain word homework. */
  protected infoOfAnswer({ score, wrongNum }: Answer): JsonMap {
    return { score: score ?? 0, wrongNum }
  }

  /** What is saved of one answer outside homework. */
  protected infoOfWord({ titleType }: WordDetailsModel): string | null {
    return toJsonText(titleType)
  }

  /** What is handed in with a plain word homework; null when it could not be kept. */
  protected async documentOf(info: string, _score: number): Promise<WordDocument | null> {
    return { info }
  }

  protected override async homeworkRequest(
    answers: ReadonlyMap<string, Answer>,
  ): Promise<VLDioRequestTask | null> {
    const { widget, examType: type, _wasteTime: wasteTime } = this
    const given = { type, score: this.scoreOf(answers), wasteTime, flag: this.courseFlag }
    if (this.isPlainHomework) {
      const document = await this.documentOf(toJsonText(answers), given.score)
      return document && wordHomeworkRequest(widget, given, document)
    }
    const infos = new Map([...answers].map(([wordId, answer]) => [wordId, this.infoOfAnswer(answer)]))
    return wordGroupRequest(widget, given, { info: toJsonText(infos) })
  }

  protected override async saveAnswerForOther(): Promise<void> {
    const answers = this.begunWords.map(
      word =>
        new WordAnswerData(word.id, word.wrongNum === 0 ? 100 : 0, this.infoOfWord(word), word.wrongNum),
    )
    const request = wordPracticeRequest(this.widget, this.examType, answers)
    await this.postTask(request, { returnSuccessOnly: true })
  }
}
