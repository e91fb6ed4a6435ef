import { ExaminationCacheUtils } from '@/common/cache/ExaminationCacheUtils.ts'
import { itemMaterialRequest, itemScoreRequest } from '@/common/run/itemRequests.ts'
import { meanScore } from '@/common/run/meanScore.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { HomeworkHubState } from '@/pages/text/homework/HomeworkHubState.tsx'
import { MaterialDetailModel } from '@/pages/text/model/MaterialDetailModel.ts'
import { PracticeTypes } from '@/pages/text/model/PracticeTypes.ts'
import { TextQuestionInfoModel } from '@/pages/text/model/TextQuestionInfoModel.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { WordsAnswerCacheModel, wordAnswerParts } from '../model/cache/WordsAnswerCacheModel.ts'
import { WordDetailsModel } from '../model/WordDetailsModel.ts'
import {
  courseChoicesRequest,
  homeworkChoicesRequest,
  practiceTypesRequest,
  wordsByIdRequest,
} from '../utils/wordHomeworkRequests.ts'
import type { WordHomeworkPage } from '../WordHomeworkPage.tsx'

/** Their words come with options to choose from. */
const choiceTypes: readonly number[] = [2, 3, 6]
/** From this value on, ways of practising exist in course tasks only. */
const firstOfCourses = 19

/** What a word homework shows, from the server and from the phone. */
export abstract class WordHomeworkLoadState extends HomeworkHubState<
  WordHomeworkPage,
  WordsAnswerCacheModel
> {
  protected override answerCacheModel = new WordsAnswerCacheModel()
  /** Of a plain word homework; a group has words for each way of practising. */
  words: readonly WordDetailsModel[] = []

  override initState(): void {
    this.score = this.widget.score
    super.initState()
  }

  protected get isWordHomework(): boolean {
    return this.widget.homeworkType === HomeworkType.word
  }

  protected override async loadItem(): Promise<(() => void) | null> {
    const practiceTypes = await this.loadPracticeTypes()
    const words = this.isWordHomework ? await this._loadWords() : []
    if (practiceTypes.length === 0 || !words) return null
    return () => {
      this.practiceTypes = practiceTypes
      this.words = words
      if (practiceTypes.every(({ score }) => score !== null)) {
        this.score = meanScore(practiceTypes.map(({ score }) => score))
      }
    }
  }

  protected override async loadPracticeTypes(): Promise<readonly PracticeTypes[]> {
    if (this.isWordHomework) {
      const task = practiceTypesRequest(this.widget.taskId)
      // Later the pupil looks at the result of an exercise meanwhile, or at what was there before.
      task.showLoading = this.loadDataStatus !== 'success'
      const { data } = await this.request(task)
      return PracticeTypes.fromJsonList(data)
    }
    const { data } = await this.request(itemScoreRequest(this.widget, HomeworkType.wordGroup))
    return TextQuestionInfoModel.fromJson(data).practiceTypes ?? []
  }

  /** Null when there are none. */
  private async _loadWords(): Promise<readonly WordDetailsModel[] | null> {
    const { paperQuestionIds } = this.widget
    if (!VLString.isNotEmpty(paperQuestionIds)) return null
    const { account, itemId } = this
    const kept = await ExaminationCacheUtils.queryWordListCache(
      account,
      itemId,
      WordDetailsModel.fromJsonList,
    )
    if (kept?.length) return kept
    const { data } = await this.request(wordsByIdRequest(paperQuestionIds))
    const words = WordDetailsModel.fromJsonList(data)
    if (!words?.length) return null
    await ExaminationCacheUtils.saveWordListCache(account, itemId, words)
    return words
  }

  protected override async readAnswers(account: string): Promise<WordsAnswerCacheModel> {
    const kept = await ExaminationCacheUtils.queryWordHomeworkAnswerCache(account, this.itemId, json =>
      WordsAnswerCacheModel.fromJson(json),
    )
    return kept ?? new WordsAnswerCacheModel()
  }

  protected override storeAnswers(account: string): Promise<boolean> {
    return ExaminationCacheUtils.saveWordHomeworkAnswerCache(account, this.itemId, this.answerCacheModel)
  }

  /** Whether this homework can be practised in a way, named by the value of its `WordExamType`. */
  protected has(practiceType: number | null): practiceType is number {
    if (practiceType === null || !(practiceType in wordAnswerParts)) return false
    return practiceType < firstOfCourses || this.widget.courseTask !== null
  }

  protected override statusOf({ practiceType, score }: PracticeTypes): PracticeTypes['status'] {
    if (!this.has(practiceType)) return null
    if (this.answerCacheModel.hasAnswers(practiceType)) return 2
    return score === null ? 1 : 3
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
      const { data } = await this.request(courseChoicesRequest(practiceType, words))
      words = WordDetailsModel.fromJsonList(data) ?? words
    }
    if (words?.length) await ExaminationCacheUtils.saveWordListCache(userId, this.itemId, words, options)
    return words
  }

  private async _loadGroupWords(practiceType: number): Promise<WordDetailsModel[] | null> {
    const { courseTask, paperQuestionIds } = this.widget
    if (!courseTask && choiceTypes.includes(practiceType)) {
      const { data } = await this.request(homeworkChoicesRequest(practiceType, paperQuestionIds))
      return WordDetailsModel.fromJsonList(data)
    }
    const { data } = await this.request(itemMaterialRequest(this.widget, 2))
    return MaterialDetailModel.fromJson(data).wordPhraseData
  }
}
