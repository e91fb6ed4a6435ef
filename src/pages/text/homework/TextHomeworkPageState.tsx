import { H5URL } from '@/common/config/H5URL.ts'
import { itemMaterialRequest, itemScoreRequest } from '@/common/run/itemRequests.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import { toJsonText } from '@/platform/json.ts'
import { courseSource } from '@/publicModel/WordErrorData.ts'
import { TextAnswerCacheModel } from '../cache/TextAnswerCacheModel.ts'
import { TextHomeworkCache } from '../cache/TextHomeworkCache.ts'
import { MaterialDetailModel } from '../model/MaterialDetailModel.ts'
import type { PracticeTypes } from '../model/PracticeTypes.ts'
import { TextQuestionInfoModel } from '../model/TextQuestionInfoModel.ts'
import { TextReadingV2DataModel } from '../model/TextReadingV2DataModel.ts'
import type { TextHomeworkPage } from '../TextHomeworkPage.ts'
import { HomeworkHubState } from './HomeworkHubState.tsx'
import { itemReport } from './itemReport.ts'
import { textRun } from './textRun.ts'

export class TextHomeworkPageState extends HomeworkHubState<TextHomeworkPage, TextAnswerCacheModel> {
  protected override answerCacheModel = new TextAnswerCacheModel()
  private text: TextReadingV2DataModel | null = null

  protected override async loadItem(): Promise<(() => void) | null> {
    const [{ practiceTypes, score, totalScore }, text] = await Promise.all([
      this.loadScores(),
      this.loadText(),
    ])
    if (!practiceTypes?.length || !text) return null
    return () => {
      Object.assign(this, { practiceTypes, score, totalScore: totalScore ?? 100, text })
    }
  }

  private async loadScores(): Promise<TextQuestionInfoModel> {
    const { data } = await this.request(itemScoreRequest(this.widget, HomeworkType.textV2))
    return TextQuestionInfoModel.fromJson(data)
  }

  protected override async loadPracticeTypes(): Promise<readonly PracticeTypes[]> {
    return (await this.loadScores()).practiceTypes ?? []
  }

  /** It stays the same however often the pupil comes back. */
  private async loadText(): Promise<TextReadingV2DataModel | null> {
    if (this.text) return this.text
    const { data } = await this.request(itemMaterialRequest(this.widget, 1))
    return MaterialDetailModel.fromJson(data).newReadingV2Data
  }

  protected override async readAnswers(account: string): Promise<TextAnswerCacheModel> {
    const kept = await TextHomeworkCache.queryTextHomeworkAnswerCache(account, this.itemId)
    return kept ?? new TextAnswerCacheModel()
  }

  protected override storeAnswers(account: string): Promise<boolean> {
    return TextHomeworkCache.saveTextHomeworkAnswerCache(account, this.itemId, this.answerCacheModel)
  }

  protected override statusOf({ practiceType, score }: PracticeTypes): PracticeTypes['status'] {
    const type = TextPracticeType.fromValue(practiceType)
    if (!type) return null
    const { answerCacheModel: kept } = this
    const isOfSentences =
      type === TextPracticeType.repeatBySentence || type === TextPracticeType.reciteBySentence
    if (isOfSentences ? kept.hasPart(type.value) : kept.hasAnswers(type.value)) return 2
    return score === null ? 1 : 3
  }

  protected override async openRun(item: PracticeTypes): Promise<unknown> {
    const type = TextPracticeType.fromValue(item.practiceType)
    if (!type || !this.text) return null
    const { task, courseTask, taskId: itemId, paperQuestionIds } = this.widget
    // Each run notes its results in a text of its own.
    const text = TextReadingV2DataModel.fromJson(JSON.parse(toJsonText(this.text)))
    const category = courseTask ? courseSource : (task?.category ?? null)
    const { answerCacheModel, allFinished: redo } = this
    const known = this.known(item)
    const options = { itemId, courseTask, answerCacheModel, redo, category, known }
    const run = textRun(type, text, paperQuestionIds, options)
    if (run) return openScreen(this.context, run)
    this.toast('获取试题数据失败，请重试')
    return null
  }

  protected override onHandedIn(item: PracticeTypes): void {
    if (this.widget.answerPublic) this.onScore(item)
  }

  protected override readonly onScore = ({ practiceTypeName, practiceType }: PracticeTypes) =>
    this.toReportPage(practiceTypeName ?? '', String(practiceType))

  /** The report of one way of practising, or of all. */
  private toReportPage(title: string, practiceType: string | null = null) {
    const { moduleKey, courseTask } = this.widget
    const item = { itemId: this.itemId, courseTask, title, practiceType }
    this.openReport(() => itemReport(moduleKey, H5URL.textHomeworkReportURL, item))
  }

  protected override readonly onReport = () => this.toReportPage(this.widget.title ?? '')
}
