import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { ExaminationCacheUtils } from '@/common/cache/ExaminationCacheUtils.ts'
import { FinishCourseTask } from '@/common/config/FinishCourseTask.ts'
import { FinishHomeworkTask } from '@/common/config/FinishHomeworkTask.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { MaterialDetailModel } from '@/pages/text/model/MaterialDetailModel.ts'
import { PracticeTypes } from '@/pages/text/model/PracticeTypes.ts'
import { TextQuestionInfoModel } from '@/pages/text/model/TextQuestionInfoModel.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { TransportError } from '@/plugins/net/error/TransportError.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { WordsAnswerCacheModel, wordAnswerParts } from '../model/cache/WordsAnswerCacheModel.ts'
import { WordDetailsModel } from '../model/WordDetailsModel.ts'
import {
  courseChoicesRequest,
  groupMaterialRequest,
  groupScoreRequest,
  homeworkChoicesRequest,
  practiceTypesRequest,
  wordsByIdRequest,
} from '../utils/wordHomeworkRequests.ts'
import type { WordHomeworkPage } from '../WordHomeworkPage.tsx'

interface LoadOptions {
  /** False only looks again at the answers that wait on the phone. */
  loadData?: boolean
  /** Tells whoever shows the item when it is finished now. */
  refreshHomework?: boolean
}

/** Their words come with options to choose from. */
const choiceTypes: readonly number[] = [2, 3, 6]
/** From this value on, ways of practising exist in course tasks only. */
const firstOfCourses = 19

const account = () => UserData.loggedUserData?.loginAccount ?? ''

/** What a word homework shows, from the server and from the phone. */
export abstract class WordHomeworkLoadState extends AppWidgetStateNetRequest<WordHomeworkPage> {
  answerCacheModel = new WordsAnswerCacheModel()
  /** Of a plain word homework; a group has words for each way of practising. */
  words: readonly WordDetailsModel[] = []
  practiceTypes: readonly PracticeTypes[] = []
  allFinished = false
  /** Of the whole homework. */
  score: number | null = null

  override initState(): void {
    super.initState()
    this.score = this.widget.score
    void this._loadData()
  }

  protected get isWordHomework(): boolean {
    return this.widget.homeworkType === HomeworkType.word
  }

  /** Under which the phone keeps the answers. */
  protected get itemId(): string {
    return this.widget.taskId ?? this.widget.courseTask?.id ?? ''
  }

  protected async _loadData(options: LoadOptions = {}): Promise<void> {
    try {
      await this._innerLoadData(options)
    } catch (error) {
      this.printLog(String(error))
      if (!TransportError.isCancel(error)) this._onLoadDataFailed(options)
    }
  }

  /** Another try still tells of a finished item. */
  private _onLoadDataFailed({ refreshHomework }: LoadOptions) {
    if (this.practiceTypes.length === 0) this._setStatus('failure')
    const retry = () => {
      if (this.loadDataStatus === 'failure') this._setStatus('loading')
      void this._loadData({ refreshHomework })
    }
    this.showMessageDialog('网络开了小差~', { confirmText: '重试', confirmCallback: retry })
  }

  private _setStatus(status: typeof this.loadDataStatus) {
    this.setState(() => {
      this.loadDataStatus = status
    })
  }

  private async _innerLoadData({ loadData = true, refreshHomework = false }: LoadOptions) {
    if (!account()) return
    if (loadData) {
      const isComplete = await (this.isWordHomework
        ? this._loadWordHomework(refreshHomework)
        : this._loadGroup(refreshHomework))
      if (!this.mounted) return
      if (!isComplete) {
        this.toast('数据异常，未能请求列表数据')
        this._setStatus('failure')
        return
      }
    }
    await this.readAnswers()
    for (const type of this.practiceTypes) type.status = this._statusOf(type)
    this.updateOverallStatus()
    this._setStatus('success')
  }

  /** Answers whether everything was there. */
  private async _loadWordHomework(refreshHomework: boolean): Promise<boolean> {
    const { taskId, paperQuestionIds } = this.widget
    const kept = await ExaminationCacheUtils.queryWordListCache(
      account(),
      taskId ?? '',
      WordDetailsModel.fromJsonList,
    )
    const { data } = await this._request(practiceTypesRequest(taskId))
    const practiceTypes = PracticeTypes.fromJsonList(data)
    this._checkFinished(practiceTypes, refreshHomework)
    if (practiceTypes.length === 0 || !VLString.isNotEmpty(paperQuestionIds)) return false
    this.practiceTypes = practiceTypes

    const words = kept?.length ? kept : await this._loadWords(paperQuestionIds)
    if (!words?.length) return false
    this.words = words
    return true
  }

  private async _loadWords(wordIds: string): Promise<WordDetailsModel[] | null> {
    const { data } = await this._request(wordsByIdRequest(wordIds))
    const words = WordDetailsModel.fromJsonList(data)
    if (words?.length)
      await ExaminationCacheUtils.saveWordListCache(account(), this.widget.taskId ?? '', words)
    return words
  }

  /** A failure leaves what an earlier load has brought. */
  private async _loadGroup(refreshHomework: boolean): Promise<boolean> {
    try {
      const { data } = await this._request(groupScoreRequest(this.widget))
      const info = TextQuestionInfoModel.fromJson(data)
      this.practiceTypes = info.practiceTypes ?? []
      this._checkFinished(this.practiceTypes, refreshHomework)
    } catch (error) {
      if (TransportError.isCancel(error)) throw error
      this.printLog(String(error))
      if (this.practiceTypes.length > 0) this._onLoadDataFailed({ refreshHomework })
    }
    return this.practiceTypes.length > 0
  }

  private _request(task: VLDioRequestTask) {
    return this.postTask(task, { returnSuccessOnly: true })
  }

  private _checkFinished(practiceTypes: readonly PracticeTypes[], refreshHomework: boolean) {
    this.allFinished = practiceTypes.every(({ score }) => score !== null)
    if (!this.allFinished || !refreshHomework) return
    const { taskId, courseTask } = this.widget
    const event = courseTask
      ? new FinishCourseTask({ taskItem: new CourseTaskDetailsItem({ id: courseTask.id }) })
      : new FinishHomeworkTask({ taskItem: new TaskBadDetailsData({ id: taskId }) })
    event.fireEvent()
  }

  /** Takes over the answers that wait on the phone. */
  protected async readAnswers(): Promise<void> {
    const kept = await ExaminationCacheUtils.queryWordHomeworkAnswerCache(account(), this.itemId, json =>
      WordsAnswerCacheModel.fromJson(json),
    )
    this.answerCacheModel = kept ?? new WordsAnswerCacheModel()
  }

  /** Whether this homework can be practised in a way, named by the value of its `WordExamType`. */
  protected has(practiceType: number | null): practiceType is number {
    if (practiceType === null || !(practiceType in wordAnswerParts)) return false
    return practiceType < firstOfCourses || this.widget.courseTask !== null
  }

  private _statusOf({ practiceType, score }: PracticeTypes): PracticeTypes['status'] {
    if (!this.has(practiceType)) return null
    if (this.answerCacheModel.hasAnswers(practiceType)) return 2
    return score === null ? 1 : 3
  }

  protected updateOverallStatus(): void {
    const scores = this.practiceTypes.map(({ score }) => score).filter(score => score !== null)
    if (this.practiceTypes.length === 0) return
    this.allFinished = scores.length === this.practiceTypes.length
    if (!this.allFinished) return
    const mean = scores.reduce((sum, score) => sum + score, 0) / scores.length
    this.score = Math.round(mean * 10) / 10
  }

  /** The words of one way of practising a group. */
  protected async onLoadWordList(practiceType: number): Promise<readonly WordDetailsModel[] | null> {
    const { courseTask } = this.widget
    const userId = UserData.loggedUserData?.id ?? ''
    const options = { practiceType }
    const kept = await ExaminationCacheUtils.queryWordListCache(
      userId,
      this.itemId,
      WordDetailsModel.fromJsonList,
      options,
    )
    let words = kept?.length ? kept : await this._loadGroupWords(practiceType)
    if (courseTask && words?.length && choiceTypes.includes(practiceType)) {
      const { data } = await this._request(courseChoicesRequest(practiceType, words))
      words = WordDetailsModel.fromJsonList(data) ?? words
    }
    if (words?.length) await ExaminationCacheUtils.saveWordListCache(userId, this.itemId, words, options)
    return words
  }

  private async _loadGroupWords(practiceType: number): Promise<WordDetailsModel[] | null> {
    const { courseTask, paperQuestionIds } = this.widget
    if (!courseTask && choiceTypes.includes(practiceType)) {
      const { data } = await this._request(homeworkChoicesRequest(practiceType, paperQuestionIds))
      return WordDetailsModel.fromJsonList(data)
    }
    const { data } = await this._request(groupMaterialRequest(this.widget))
    return MaterialDetailModel.fromJson(data).wordPhraseData
  }
}
