import { AppAnswerTools } from '@/common/tools/AppAnswerTools.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import type { PracticeTypes } from '@/pages/text/model/PracticeTypes.ts'
import { asMap } from '@/platform/json.ts'
import { ZadarezEZIdodirIzozoRavedo } from '@/plugins/answer_paper/ZadarezEZIdodirIzozoRavedo.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { freshCopy } from '../utils/freshCopy.ts'
import { mergeSubmittedAnswers } from '../utils/mergeSubmittedAnswers.ts'
import { submittedAnswersRequest } from '../utils/wordHomeworkRequests.ts'
import { WordPracticeFinishPage } from '../WordPracticeFinishPage.tsx'
import { openWordRun } from '../wordModes.ts'
import { WordHomeworkLoadState } from './WordHomeworkLoadState.ts'
import { wordGroupReport, wordReport } from './wordReports.ts'

export class WordHomeworkPageState extends WordHomeworkLoadState {
  protected override readonly pageName = PageName.homeworkWord

  protected override async openRun(item: PracticeTypes): Promise<unknown> {
    const { practiceType } = item
    const type = WordExamType.fromValue(practiceType)
    if (!type || !this.has(practiceType)) return null
    const words = this.isWordHomework ? this.words : await this.onLoadWordList(practiceType)
    if (!this.mounted) return null
    if (!words?.length) {
      this.toast('获取试题数据失败，请重试')
      return null
    }
    const { moduleKey, taskId: itemId, homeworkType, category, courseTask } = this.widget
    return openWordRun(this.context, {
      moduleKey,
      runKind: 2,
      words: freshCopy(words),
      type,
      itemId,
      answerCacheModel: this.answerCacheModel,
      homeworkType: homeworkType ?? HomeworkType.word,
      category,
      courseTask,
      redo: this.allFinished,
      known: this.known(item),
    })
  }

  protected override onHandedIn({ practiceType }: PracticeTypes): void {
    const { homeworkType, answerPublic } = this.widget
    const type = WordExamType.fromValue(practiceType)
    if (!type || homeworkType !== HomeworkType.wordGroup || !answerPublic) return
    this.toReportPageForGroup(type.label, type.stringValue)
  }

  /** Shows what the pupil has handed in for one way of practising. */
  private async _queryAnswerListToResultPage(item: PracticeTypes) {
    const { practiceType } = item
    if (!UserData.loggedUserData || practiceType === null) return
    try {
      const { isSuccess, data } = await this.postTask(
        submittedAnswersRequest(this.widget.taskId, practiceType),
      )
      const answers = asMap(data)
      if (!this.mounted || !isSuccess || !answers || Object.keys(answers).length === 0) return
      VLLog.d('word-homework', JSON.stringify(answers))
      const infoURL = filledText(answers.infoURL)
      if (typeof answers.info !== 'string' && !infoURL) return
      const document = typeof answers.info === 'string' ? answers.info : await this._loadDocument(infoURL)
      if (!this.mounted) return
      if (document === null) {
        this.toast('获取答案失败，请重试')
        return
      }
      const words = this._mergeInfoToWordList(item, document)
      this._toResultPage(item, words, JsonUtils.getInt2(answers, 'wasteTime'))
    } catch (error) {
      this.tellFailure(error)
    }
  }

  private async _loadDocument(infoURL: string | null): Promise<string | null> {
    if (!infoURL) return null
    const kept = await ZadarezEZIdodirIzozoRavedo.shared.getDataByInfoURL('text', infoURL)
    return kept ?? AppAnswerTools.loadInfo(infoURL, UserData.loggedUserData?.id ?? null)
  }

  /** A word that could not be asked has no answer, and counts as little as when the answers were handed in. */
  private _mergeInfoToWordList({ practiceType }: PracticeTypes, document: string): WordDetailsModel[] {
    const words = freshCopy(this.words)
    mergeSubmittedAnswers(words, practiceType, document)
    const asked = words.filter(({ answer, wrongNum, score }) => answer || wrongNum > 0 || score !== null)
    return asked.length > 0 ? asked : words
  }

  private _toResultPage({ practiceType }: PracticeTypes, words: WordDetailsModel[], seconds: number) {
    const type = WordExamType.fromValue(practiceType)
    if (!type) return
    for (const word of words) word.isDone = true
    void new WordPracticeFinishPage(2, words, type, seconds, this.widget.moduleKey).beingPush(this.context)
  }

  /** The report of one way of practising, or of all. */
  private toReportPageForGroup(title: string, practiceType: string | null = null) {
    this.openReport(() => wordGroupReport(this.widget, title, practiceType))
  }

  protected override readonly onScore = (item: PracticeTypes) => {
    const { practiceTypeName, practiceType } = item
    if (this.isWordHomework) void this._queryAnswerListToResultPage(item)
    else this.toReportPageForGroup(practiceTypeName ?? '', String(practiceType))
  }

  protected override readonly onReport = () => {
    if (this.isWordHomework) this.openReport(() => wordReport(this.widget, this.words))
    else this.toReportPageForGroup(this.widget.title ?? '')
  }
}
