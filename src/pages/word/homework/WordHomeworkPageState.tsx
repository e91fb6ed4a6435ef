import type { ReactNode } from 'react'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { ExaminationCacheUtils } from '@/common/cache/ExaminationCacheUtils.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { AppAnswerTools } from '@/common/tools/AppAnswerTools.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import type { PracticeTypes } from '@/pages/text/model/PracticeTypes.ts'
import { asMap } from '@/platform/json.ts'
import { ZadarezEZIdodirIzozoRavedo } from '@/plugins/answer_paper/ZadarezEZIdodirIzozoRavedo.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { PageStatusData } from '@/publicModel/PageStatusData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { mergeSubmittedAnswers } from '../utils/mergeSubmittedAnswers.ts'
import { submittedAnswersRequest } from '../utils/wordHomeworkRequests.ts'
import { WordPracticeFinishPage } from '../WordPracticeFinishPage.tsx'
import { openWordRun, type WordRun } from '../wordModes.ts'
import { WordHomeworkContent } from './WordHomeworkContent.tsx'
import { WordHomeworkLoadState } from './WordHomeworkLoadState.ts'
import { wordGroupReport, wordReport } from './wordReports.ts'

const oneAttempt = 2

/** The same words without the results of an earlier practice. */
const freshCopy = (words: readonly WordDetailsModel[]) =>
  WordDetailsModel.fromJsonList(words.map(word => word.toJson())) ?? []

export class WordHomeworkPageState extends WordHomeworkLoadState {
  override getModule(): ModuleKey {
    return this.widget.moduleKey
  }

  override didAppear(isPush: boolean): void {
    ReportManager.getInstance().addPagePath(PageName.homeworkWord)
    super.didAppear(isPush)
  }

  /** Two runs of one homework would overwrite each other's answers. */
  private isOpening = false

  /** Opens a way of practising. */
  private async toExamPage(item: PracticeTypes) {
    if (this.isOpening) return
    this.isOpening = true
    await this.openExamPage(item).finally(() => {
      this.isOpening = false
    })
  }

  private async openExamPage({ practiceType, score }: PracticeTypes) {
    const type = WordExamType.fromValue(practiceType)
    if (!type || !this.has(practiceType)) return
    const redo = this.allFinished && score !== null
    try {
      await this.readAnswers()
      const words = this.isWordHomework ? this.words : await this.onLoadWordList(practiceType)
      if (!this.mounted) return
      if (!words?.length) {
        this.toast('获取试题数据失败，请重试')
        return
      }
      const { moduleKey, taskId: itemId, homeworkType, category, courseTask } = this.widget
      await this.doHomeworkForResult({
        moduleKey,
        runKind: 2,
        words: freshCopy(words),
        type,
        itemId,
        answerCacheModel: this.answerCacheModel,
        homeworkType: homeworkType ?? HomeworkType.word,
        category,
        courseTask,
        redo,
      })
    } catch (error) {
      this.tellFailure(error)
    }
  }

  private async doHomeworkForResult(run: WordRun) {
    const result = await openWordRun(this.context, run)
    if (!this.mounted || !(result instanceof PageStatusData)) return
    const { refreshData, refreshCache } = result
    if (!refreshData && !refreshCache) return
    void this._loadData({ loadData: refreshData, refreshHomework: true })
    if (refreshData && this.widget.homeworkType === HomeworkType.wordGroup && this.widget.answerPublic)
      this.toReportPageForGroup(run.type.label, run.type.stringValue)
  }

  /** Who has begun again and left half-way can also go on. */
  private showRetryConfirmDialog(item: PracticeTypes) {
    const goOn = { cancelText: '继续作答', cancelCallback: () => void this.toExamPage(item) }
    this.showMessageDialog('重新作答后，将清除你原先的学习记录哦~是否确定？', {
      ...(item.status === 2 ? goOn : {}),
      confirmButtonStyle: 'warning',
      confirmCallback: () => void this.redoHomework(item),
    })
  }

  private async redoHomework(item: PracticeTypes) {
    if (this.has(item.practiceType)) {
      this.answerCacheModel.clearAnswers(item.practiceType)
      await this.updateCache()
    }
    await this.toExamPage(item)
  }

  private updateCache(): Promise<boolean> {
    const account = UserData.loggedUserData?.loginAccount ?? ''
    return ExaminationCacheUtils.saveWordHomeworkAnswerCache(account, this.itemId, this.answerCacheModel)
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

  private _mergeInfoToWordList({ practiceType }: PracticeTypes, document: string): WordDetailsModel[] {
    const words = freshCopy(this.words)
    mergeSubmittedAnswers(words, practiceType, document)
    return words
  }

  private _toResultPage({ practiceType }: PracticeTypes, words: WordDetailsModel[], seconds: number) {
    const type = WordExamType.fromValue(practiceType)
    if (!type) return
    for (const word of words) word.isDone = true
    void new WordPracticeFinishPage(2, words, type, seconds, this.widget.moduleKey).beingPush(this.context)
  }

  private toReportPage() {
    this._openReport(wordReport(this.widget, this.words))
  }

  /** The report of one way of practising, or of all. */
  private toReportPageForGroup(title: string, practiceType: string | null = null) {
    if (!this.widget.answerPublic) {
      this.toast('要老师公布答案才能查看报告噢')
      return
    }
    this._openReport(wordGroupReport(this.context, this.widget, title, practiceType))
  }

  private _openReport(report: BaseWidget | null) {
    if (report) void report.beingPush(this.context)
    else this.toast('数据异常')
  }

  private readonly _onRedo = (item: PracticeTypes) => {
    if (this.widget.answerTimes === oneAttempt) this.toast('当前作业不允许重复作答哦~')
    else this.showRetryConfirmDialog(item)
  }

  private readonly _onScore = (item: PracticeTypes) => {
    const { practiceTypeName, practiceType } = item
    if (this.isWordHomework) void this._queryAnswerListToResultPage(item)
    else this.toReportPageForGroup(practiceTypeName ?? '', String(practiceType))
  }

  private readonly _onReport = () => {
    const { answerPublic, title } = this.widget
    if (!answerPublic) this.toast('要老师公布答案才能查看报告噢')
    else if (this.isWordHomework) this.toReportPage()
    else this.toReportPageForGroup(title ?? '')
  }

  override widgetOfContent(): ReactNode {
    const { title, answerPublic, answerTimes } = this.widget
    return (
      <WordHomeworkContent
        title={title}
        practiceTypes={this.practiceTypes}
        score={this.score}
        allFinished={this.allFinished}
        answerPublic={answerPublic}
        isRedoable={answerTimes !== oneAttempt}
        onOpen={item => void this.toExamPage(item)}
        onRedo={this._onRedo}
        onScore={this._onScore}
        onReport={this._onReport}
      />
    )
  }

  override build(): ReactNode {
    return (
      <PicturePage
        picture="assets/images/word/单词_主页背景.png"
        appBar={AppBarUtils.buildCommonAppBar(this.context)}
      >
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this._loadData() })}
      </PicturePage>
    )
  }
}
