import { ExaminationCacheUtils } from '@/common/cache/ExaminationCacheUtils.ts'
import type { SharedExercise } from '@/common/run/OtherDevice.ts'
import { PagedRunState } from '@/common/run/PagedRunState.tsx'
import { placeOf } from '@/common/run/sendOnce.ts'
import { inTime } from '@/common/utils/inTime.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import type { WordExamType } from '@/pages/enum/WordExamType.ts'
import { codePatience } from '@/platform/afterAwake.ts'
import { toJsonText } from '@/platform/json.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { WordsAnswerCacheModel } from '../model/cache/WordsAnswerCacheModel.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import type { WordQuizPage } from '../quiz/WordQuizPage.ts'

const isBegun = ({ isDone, wrongNum }: WordDetailsModel) => isDone || wrongNum > 0

/** What a practice keeps of its answers, and how they reach the server. */
export abstract class WordRunState<
  Answer extends { score: number | null },
  W extends WordQuizPage = WordQuizPage,
> extends PagedRunState<W> {
  abstract readonly examType: WordExamType
  /** By the ids of the words. In homework this is the part of the homework's answers that the host keeps. */
  protected answerDataMap = new Map<string, Answer>()

  /** The mode's own part of the answers, made when it is missing. */
  protected abstract answersIn(cache: WordsAnswerCacheModel): Map<string, Answer>
  /** The request that hands a homework in; null when its answers could not be kept. */
  protected abstract homeworkRequest(answers: ReadonlyMap<string, Answer>): Promise<VLDioRequestTask | null>
  /** Saves a practice outside homework. Fails like a request. */
  protected abstract saveAnswerForOther(): Promise<void>

  protected get isHomework(): boolean {
    return this.widget.isHomework
  }

  protected override get keepsAnswers(): boolean {
    return this.isHomework
  }

  /** The words that the pupil has answered at least once. */
  protected get begunWords(): WordDetailsModel[] {
    return this.widget.words.filter(isBegun)
  }

  /** Brings back what the host has kept of a homework. */
  protected openAnswers(): void {
    const { answerCacheModel } = this.widget
    if (!this.isHomework || !answerCacheModel) return
    this.answerDataMap = this.answersIn(answerCacheModel)
    this.clock.add(this.earlierTime(answerCacheModel))
  }

  /** The seconds of earlier visits that count. */
  protected earlierTime(cache: WordsAnswerCacheModel): number {
    return cache.timeOf(this.examType.value)
  }

  protected override storeAnswers(): Promise<boolean> {
    this.widget.answerCacheModel?.setTime(this.examType.value, this._wasteTime)
    return this._storeCache()
  }

  protected override clearCache(): Promise<boolean> {
    this.widget.answerCacheModel?.clearAnswers(this.examType.value)
    return this._storeCache()
  }

  /** What is not complete stays on the phone. */
  protected override async saveAnswer(): Promise<void> {
    if (this.isLeaving) return
    if (this.keepsAnswers && !this.isComplete()) this.closePage()
    else await super.saveAnswer()
  }

  /** The answers as they are handed in with a homework, by the ids of the words. */
  protected get answersOfHomework(): ReadonlyMap<string, Answer> {
    return this.answerDataMap
  }

  /** The mean of all answers. */
  protected scoreOf(answers: ReadonlyMap<string, Answer>): number {
    const scores = [...answers.values()].map(({ score }) => score ?? 0)
    return this.roundScore(scores.reduce((sum, score) => sum + score, 0) / scores.length)
  }

  /** To one decimal, halves up. */
  protected roundScore(score: number): number {
    return Math.round(score * 10) / 10 || 0
  }

  private get place(): string {
    const { itemId, courseTask } = this.widget
    return placeOf(this.examType.value, itemId ?? courseTask?.id ?? null)
  }

  protected override get shared(): SharedExercise | null {
    const { known } = this.widget
    return this.isHomework && known ? { place: this.place, known } : null
  }

  protected override async sendAnswers(): Promise<boolean> {
    if (!this.isHomework) {
      await this.saveAnswerForOther()
      return true
    }
    const answers = this.answersOfHomework
    if (answers.size === 0) return true
    const sent = { place: this.place, answers: toJsonText(answers), result: this.scoreOf(answers) }
    return this.sendOnce(sent, this.widget.known, async () => {
      const request = await this.homeworkRequest(answers)
      return request !== null && this.postAnswers(request)
    })
  }

  protected override async onSaveAnswerSuccess(): Promise<void> {
    if (this.widget.homeworkType === HomeworkType.word) await this.toFinishPage()
    else this.closePage()
  }

  /** The results take the place of the quiz, or lie over what it still has to tell. */
  protected async toFinishPage(): Promise<void> {
    const load = inTime(import('../WordPracticeFinishPage.tsx'), codePatience).catch(() => null)
    // Whatever is opened over the quiz meanwhile would keep it from going.
    const loaded = await this.whileLoading(load)
    if (!this.mounted) return
    if (!loaded) {
      this.closePage()
      return
    }
    const { WordPracticeFinishPage } = loaded
    const { runKind, moduleKey, wordUnit, moduleId, again } = this.widget
    const finish = new WordPracticeFinishPage(
      runKind,
      this.begunWords,
      this.examType,
      this._wasteTime,
      moduleKey,
      { wordUnit, moduleId, again },
    )
    const { navigator, route: own } = this.context
    if (this._submittedResult) {
      this.closePage()
      void finish.beingPush(this.context)
      return
    }
    void navigator.pushAndRemoveUntil(finish.vlPushedRoute, route => route !== own, this._pageStatusData)
  }

  private async _storeCache(): Promise<boolean> {
    const { itemId, courseTask, answerCacheModel } = this.widget
    const account = this.pupil?.loginAccount
    if (!account || !answerCacheModel) return false
    const key = itemId ?? courseTask?.id ?? ''
    return ExaminationCacheUtils.saveWordHomeworkAnswerCache(account, key, answerCacheModel)
  }
}
