import { AppBasicInfoCacheUtils } from '@/common/cache/AppBasicInfoCacheUtils.ts'
import type { ExerciseRunState } from '@/common/run/ExerciseRunState.ts'
import { meanScore } from '@/common/run/meanScore.ts'
import { noteReadings, type Readings } from '@/common/run/noteReadings.ts'
import type { SharedExercise } from '@/common/run/OtherDevice.ts'
import { saveHomeworkRequest } from '@/common/run/saveHomeworkRequest.ts'
import { placeOf } from '@/common/run/sendOnce.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { toJsonText } from '@/platform/json.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { evaluationFailed } from '@/plugins/evaluate/readHostStatus.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { Constructor } from '@/toolkit/mixin.ts'
import { TextHomeworkCache } from '../cache/TextHomeworkCache.ts'
import type { TextPracticePage } from './TextPracticePage.ts'
import type { TextAnswer, TextPart, TextQuestion } from './textParts.ts'

/** Nobody can read a blank line, a mark that was cut off its sentence, or what is only shown, such as a speaker's name. */
const isSpoken = ({ oralEvaluateTask: task }: TextQuestion) =>
  /[\p{L}\p{N}]/u.test(task?.config.refText ?? '')

/**
 * For the run of a text, with one question a page or all on one. The phone keeps its answers in the part of the
 * homework that belongs to this way of practising. `openText` brings them back, and then calls `begin`.
 */
export function TextExerciseRun<
  T extends Constructor<ExerciseRunState<TextPracticePage>>,
  Question extends TextQuestion,
  Answer extends TextAnswer,
>(Base: T, part: TextPart<Question, Answer>) {
  abstract class WithText extends Base {
    /** What is to be read, each once. */
    protected questions: readonly Question[] = []
    /** By the ids of the questions, those of earlier visits included. */
    protected answers = new Map<string, Answer>()
    /** Speech can be scored. */
    protected isEngineReady = false
    /** What is being stored counts once it is safe, or the pupil goes on without. Until then this is the answer. */
    private storing: { id: string; before: Answer | null } | null = null

    /** The questions are there, with the answers to them. */
    protected abstract begin(): void

    protected async openText(questions: readonly Question[]): Promise<void> {
      const { moduleKey } = this.widget
      // An engine has tasks of its own, so it is chosen before any of them is made.
      const engineType = await AppBasicInfoCacheUtils.getEngineType(part.oralType, moduleKey)
      for (const question of questions) question.engineType = engineType
      this.questions = [...new Map(questions.map(each => [each.id ?? each, each])).values()].filter(isSpoken)
      await this.loadAnswers()
      if (!this.mounted) return
      if (this.questions.length === 0) {
        this.toast('没有可做题的数据')
        this.leave()
        return
      }
      this.loadDataStatus = 'success'
      this.begin()
      this.setState()
      if (this._alreadyFinished) return
      await this.checkOralEvaluateInitStatusV2(part.oralType, moduleKey, ready =>
        this.setState(() => {
          this.isEngineReady = ready
        }),
      )
    }

    protected async loadAnswers(): Promise<void> {
      const { answerCacheModel, practiceType } = this.widget
      if (!answerCacheModel) return
      this.answers = part.read(answerCacheModel)
      this.clock.add(answerCacheModel.timeOf(practiceType.value))
    }

    protected answerTo({ id }: Question): Answer | null {
      const key = id ?? ''
      return this.storing?.id === key ? this.storing.before : (this.answers.get(key) ?? null)
    }

    /** What the engine has found in the pupil's last reading that was kept. */
    protected resultOf(question: Question): OralEvaluatedItemV2 | null {
      const answer = this.answerTo(question)
      return answer && part.resultOf(answer)
    }

    protected isDone(question: Question): boolean {
      return (this.answerTo(question)?.score ?? null) !== null
    }

    protected get doneCount(): number {
      return this.questions.filter(each => this.isDone(each)).length
    }

    protected override get keepsAnswers(): boolean {
      return true
    }

    protected override get isUntouched(): boolean {
      return this.doneCount === 0
    }

    protected override get remainingCount(): number {
      return this.questions.length - this.doneCount
    }

    /** Keeps what was read. Answers whether it counts; the pupil has been told when it does not. */
    protected async keepResult(question: Question, item: OralEvaluatedItemV2): Promise<boolean> {
      const answer = part.answerOf(question, item)
      if (answer.score === null) {
        this.showMessageDialogSingle(evaluationFailed)
        return false
      }
      await this.keepReading(item, async url => {
        answer.audioUrl = url
        this.listUpload(question, url)
        await this.keepAnswer(question, answer)
        return null
      })
      return this.answerTo(question) === answer
    }

    private async keepAnswer(question: Question, answer: Answer): Promise<void> {
      const id = question.id ?? ''
      this.storing = { id, before: this.answerTo(question) }
      this.answers.set(id, answer)
      this._pageStatusData.refreshCache = true
      await this.keepAnswers()
      this.storing = null
    }

    protected override async storeAnswers(): Promise<boolean> {
      const { answerCacheModel, practiceType } = this.widget
      if (!answerCacheModel) return false
      if (this.answers.size > 0) part.write(answerCacheModel, this.answers)
      answerCacheModel.setTime(practiceType.value, this._wasteTime)
      return this.saveCache()
    }

    protected override clearCache(): Promise<boolean> {
      const { answerCacheModel, practiceType } = this.widget
      answerCacheModel?.clearAnswers(practiceType.value)
      return this.saveCache()
    }

    private async saveCache(): Promise<boolean> {
      const { answerId, answerCacheModel } = this.widget
      const account = this.pupil?.loginAccount
      if (!account || answerId === null || !answerCacheModel) return false
      return TextHomeworkCache.saveTextHomeworkAnswerCache(account, answerId, answerCacheModel)
    }

    /** Has the host list the recording until the answers are handed in. */
    protected listUpload(_question: Question, url: string): void {
      this.widget.ossURLsItemAdd([url])
    }

    /** Reports the recordings that no answer uses. */
    protected clearUploads(isUsed: (url: string) => boolean): void {
      void this.widget.ossURLsItemReport(isUsed)
    }

    /** What is handed in, by the ids of the questions and in their order. */
    protected get givenAnswers(): Map<string, Answer> {
      const given = new Map<string, Answer>()
      for (const question of this.questions) {
        const answer = this.answerTo(question)
        if (answer) given.set(question.id ?? '', answer)
      }
      return given
    }

    /** The answers as they are uploaded. */
    protected abstract documentOf(answers: ReadonlyMap<string, Answer>): object

    protected requestOf(answer: { score: number; wasteTime: number; infoUrl: string }): VLDioRequestTask {
      const { courseTask, practiceType } = this.widget
      const flag = courseTask ? courseTask.flag : HomeworkType.textV2.value
      const readingPracticeType = practiceType.value
      return saveHomeworkRequest(this.widget, flag, { ...answer, readingPracticeType })
    }

    private get place(): string {
      const { isHomework, practiceType, answerId } = this.widget
      return isHomework ? placeOf(practiceType.value, answerId) : this.widget.ossURLsItemItemId()
    }

    protected override get shared(): SharedExercise | null {
      const { isHomework, known } = this.widget
      return isHomework && known ? { place: this.place, known } : null
    }

    protected override sendAnswers(): Promise<boolean> {
      // The sample may still be on its way.
      void VLAudioPlayer.pause()
      const given = this.givenAnswers
      const score = meanScore([...given.values()].map(answer => answer.score))
      const answers = [...given.values()].map(({ audioUrl }) => audioUrl).join()
      const sent = { place: this.place, answers, result: score }
      return this.sendOnce(sent, this.widget.known, async () => {
        const infoUrl = await this.uploadAnswers(toJsonText(this.documentOf(given)))
        if (infoUrl === null) return false
        return this.postAnswers(this.requestOf({ score, wasteTime: this._wasteTime, infoUrl }))
      })
    }

    protected override onHandedIn(): void {
      const used = new Set([...this.givenAnswers.values()].map(({ audioUrl }) => audioUrl))
      this.clearUploads(url => used.has(url))
    }

    protected override async noteMistakes(): Promise<void> {
      if (this.widget.isHomework) void noteReadings(this.widget, this.readings)
    }

    private get readings(): Readings[] {
      return this.questions.flatMap(question => {
        const item = this.resultOf(question)
        try {
          return item ? part.readingsOf(question, item) : []
        } catch (error) {
          VLLog.w('text-run', String(error))
          return []
        }
      })
    }

    override dispose(): void {
      void VLAudioPlayer.release()
      super.dispose()
    }
  }
  return WithText
}
