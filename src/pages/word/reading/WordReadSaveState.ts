import type { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { noteReadings, readingsOfWord } from '@/common/run/noteReadings.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import { toJsonText } from '@/platform/json.ts'
import { VLDouble } from '@/plugins/base_kit/base/extension/VLDouble.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { evaluationFailed } from '@/plugins/evaluate/readHostStatus.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { WordAnswerData } from '../model/cache/WordAnswerData.ts'
import { WordReadingAnswerCache } from '../model/cache/WordReadingAnswerCache.ts'
import type { WordsAnswerCacheModel } from '../model/cache/WordsAnswerCacheModel.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { WordRunPageState } from '../run/WordRunPageState.tsx'
import { wordGroupRequest, wordHomeworkRequest, wordPracticeRequest } from '../utils/wordSaveRequests.ts'
import type { WordReadPage } from '../WordReadPage.tsx'

/**
 * Keeps what the pupil reads aloud. A word counts as read, and shows its score, once its answer is safe, or the pupil
 * goes on without room on the phone.
 */
export abstract class WordReadSaveState<W extends WordReadPage = WordReadPage> extends WordRunPageState<
  WordReadingAnswerCache,
  W
> {
  private get part() {
    return this.examType === WordExamType.wordRead ? 'wordReading' : 'wordPhoneticReading'
  }

  protected override answersIn(cache: WordsAnswerCacheModel): Map<string, WordReadingAnswerCache> {
    return new Map(cache[this.part]?.map(answer => [answer.wordId, answer]))
  }

  protected override isComplete(): boolean {
    return this.widget.words.every(({ isDone }) => isDone)
  }

  protected override _resetCurrentWordList(): void {
    this._currentWordList = this.widget.words
  }

  protected override innerMergeDataFromCache(): void {
    this._resetCurrentWordList()
    for (const word of this.widget.words) this.showScore(word, this.answerDataMap.get(word.id ?? ''))
  }

  protected async getAudioFilePathAndSave(word: WordDetailsModel, task: VLOralEvaluateTaskV2): Promise<void> {
    const item = task.statusData.lastEvaluatedItem
    const result = item?.resultOfWord
    // A report without a score lets the pupil go on, but never costs the one that is there.
    const isOfUse = result && (result.overall !== null || word.score === null)
    if (isOfUse) await this.keepReading(item, url => this.keepAnswer(word, item, url))
    else this.showMessageDialogSingle(evaluationFailed)
  }

  /** Null once the answer is safe, else what to tell the pupil. */
  private async keepAnswer(
    word: WordDetailsModel,
    item: OralEvaluatedItemV2,
    audioUrl: string,
  ): Promise<string | null> {
    const result = item.resultOfWord
    const overall = result?.overall ?? null
    const answer = Object.assign(new WordReadingAnswerCache(), {
      wordId: word.id ?? '',
      wordName: word.name,
      materialType: word.materialType,
      score: overall === null ? null : VLDouble.vlFixed(overall),
      result,
      audioUrl,
    })
    if (this.keepsAnswers) await this.localSaveAnswer(answer)
    else if (!(await this.sendAnswer(answer))) return ''
    for (const each of this.widget.words) if (each.id === word.id) this.showScore(each, answer)
    return null
  }

  private showScore(word: WordDetailsModel, answer: WordReadingAnswerCache | undefined) {
    word.score = answer?.score ?? null
    word.isDone = word.score !== null
    word.isAnswered = word.isDone
  }

  private async localSaveAnswer(answer: WordReadingAnswerCache): Promise<void> {
    if (answer.audioUrl) this.widget.ossURLsItemAdd([answer.audioUrl])
    this.updateAnswerResultMap(answer)
    this._pageStatusData.refreshCache = true
    await this.keepAnswers()
  }

  private updateAnswerResultMap(answer: WordReadingAnswerCache) {
    this.answerDataMap.set(answer.wordId, answer)
    const { answerCacheModel } = this.widget
    if (this.isHomework && answerCacheModel) answerCacheModel[this.part] = [...this.answerDataMap.values()]
  }

  private async sendAnswer(answer: WordReadingAnswerCache): Promise<boolean> {
    const { wordId, score, audioUrl } = answer
    const data = new WordAnswerData(wordId, score, audioUrl, 0)
    try {
      const { isSuccess } = await this.postTask(wordPracticeRequest(this.widget, this.examType, [data]))
      if (!isSuccess) return false
    } catch (error) {
      ReportManager.getInstance().handleRequestError(this.widget.moduleKey.value, error)
      return false
    }
    ReportManager.getInstance().resetErrorCount()
    this.updateAnswerResultMap(answer)
    return true
  }

  /** Outside homework every answer has been sent by itself. */
  protected override async saveAnswerForOther(): Promise<void> {}

  protected override async homeworkRequest(
    answers: ReadonlyMap<string, WordReadingAnswerCache>,
  ): Promise<VLDioRequestTask | null> {
    const { widget, examType: type, _wasteTime: wasteTime } = this
    const score = this.scoreOf(answers)
    const info = toJsonText([...answers.values()])
    if (score > 100) VLLog.e('word-read', `分数大于100: score=${score}, words=${info}`)
    else VLLog.i('word-read', `score=${score}, words=${info}`)
    const infoUrl = await this.uploadAnswers(info)
    if (infoUrl === null) return null
    return widget.homeworkType === HomeworkType.word
      ? wordHomeworkRequest(widget, { type, score, wasteTime }, { info, infoURL: infoUrl })
      : wordGroupRequest(widget, { type, score, wasteTime }, { infoUrl })
  }

  protected override async noteMistakes(): Promise<void> {
    const results = [...this.answersOfHomework.values()].map(({ result }) => result)
    if (this.isHomework) void noteReadings(this.widget, results.map(readingsOfWord))
  }

  protected override onHandedIn(): void {
    if (!this.keepsAnswers) return
    const given = [...this.answersOfHomework.values()]
    void this.widget.ossURLsItemReport(url => given.some(({ audioUrl }) => audioUrl === url))
  }
}
