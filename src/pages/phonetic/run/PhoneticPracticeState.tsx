import type { ReactNode } from 'react'
import { PhoneticAnswerCacheUtils } from '@/common/cache/PhoneticAnswerCacheUtils.ts'
import { FinishCourseTask } from '@/common/events/FinishCourseTask.ts'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import {
  noteReadings,
  readingsOfParagraph,
  readingsOfSentence,
  readingsOfWord,
} from '@/common/run/noteReadings.ts'
import type { SharedExercise } from '@/common/run/OtherDevice.ts'
import { redoWarning } from '@/common/run/redoWarning.ts'
import { saveHomeworkRequest } from '@/common/run/saveHomeworkRequest.ts'
import { arrivedBefore, type GivenAnswers, type KnownAnswers } from '@/common/run/sendOnce.ts'
import { playAnswerSound } from '@/common/tools/playAnswerSound.ts'
import { inTime } from '@/common/utils/inTime.ts'
import { TaskUtils } from '@/common/utils/TaskUtils.ts'
import { ActionPanel } from '@/common/widgets/ActionPanel.tsx'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { EvaluateTypeIdEnum, ProcessMaterialTypeEnum, ProcessTypeIdEnum } from '@/pages/enum/ProcessEnum.ts'
import { parseJson, toJsonText } from '@/platform/json.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { OralType } from '@/plugins/evaluate/OralType.ts'
import { evaluationFailed } from '@/plugins/evaluate/readHostStatus.ts'
import type { ProcessMaterialItemOptionItemModel } from '@/publicModel/ProcessMaterialItemOptionItemModel.ts'
import type { QuestionItemModel } from '@/publicModel/QuestionItemModel.ts'
import { courseSource } from '@/publicModel/WordErrorData.ts'
import { WordErrorModel } from '@/publicModel/WordErrorModel.ts'
import type { Route } from '@/toolkit/Route.ts'
import { whenUncovered } from '@/toolkit/seen.ts'
import { answerDocument, paperScore } from '../model/answerDocument.ts'
import { QuestionCacheModel } from '../model/QuestionCacheModel.ts'
import { phoneticReport } from '../phoneticReport.ts'
import { PhoneticPagesState } from './PhoneticPagesState.tsx'

type Option = ProcessMaterialItemOptionItemModel

/** How long the pupil sees that an answer was right, in milliseconds. */
const resultTime = 1000

/** Milliseconds after which something that does not arrive has failed. */
const patience = 20_000

/** The pupil chooses the order of the pieces, but not the blanks in and between them. */
const withoutBlanks = (text: string) => text.replace(/\s/g, '')

/** Whether the engine's report has the form that was asked for. */
function isScored({ oralTypeId }: QuestionItemModel, item: OralEvaluatedItemV2): boolean {
  const { word, sentence, paragraph } = EvaluateTypeIdEnum
  const type = EvaluateTypeIdEnum.fromValue(oralTypeId)
  if (type === word) return item.resultOfWord !== null
  if (type === sentence) return item.resultOfSentence !== null
  return type !== paragraph || item.resultOfParagraph !== null
}

function readingsOf({ oralTypeId, evaluatedResult: result }: QuestionItemModel) {
  const type = EvaluateTypeIdEnum.fromValue(oralTypeId)
  if (!result || !type) return []
  if (type === EvaluateTypeIdEnum.word) return [readingsOfWord(result.resultOfWord)]
  if (type === EvaluateTypeIdEnum.sentence) return [readingsOfSentence(result.resultOfSentence)]
  return [readingsOfParagraph(result.resultOfParagraph)]
}

/** The pupil answers the questions. */
export class PhoneticPracticeState extends PhoneticPagesState {
  protected override readonly handsInOnOpening = false
  protected override readonly needsRecording = false
  /** The pieces in the order in which they were tapped. */
  private chosen: Option[] = []

  override initState(): void {
    super.initState()
    void this.checkOralEvaluateInitStatusV2(OralType.word, ModuleKey.textHomework, () => this.loadPaper())
  }

  // How far the pupil is.

  protected override get keepsAnswers(): boolean {
    return true
  }

  protected override get isUntouched(): boolean {
    return this.questions.every(({ answer }) => answer === null)
  }

  protected override get remainingCount(): number {
    return this.questions.filter((_, index) => !this.isPageAnswered(index)).length
  }

  protected override get progressCount(): number {
    return this.pageCount - this.remainingCount
  }

  /** Behind the last answer, where also something may stand that is only looked at. */
  protected override findFirstNotDoneItem(): number {
    const open = super.findFirstNotDoneItem()
    const next = this.questions.findLastIndex(({ answer }) => answer !== null) + 1
    return open >= 0 && open < next ? open : Math.min(next, this.pageCount - 1)
  }

  // The answers on the phone.

  protected override async openPaper(): Promise<void> {
    const entries = await this.keptAnswers()
    if (!this.mounted) return
    for (const [index, question] of this.questions.entries()) {
      const entry = entries?.[index]
      if (entry?.questionId === question.id) entry.restore(question)
    }
    const isOver = entries !== null && (await arrivedBefore(this.pupil?.id, this.given, this.known))
    if (isOver && (await this.forgetAnswers())) return this.loadPaper()
    if (!(await this.isWanted())) return this.closePage()
    this.clock.add(entries?.at(-1)?.wasteTime ?? 0)
    this.openPages()
  }

  /** Where the teacher holds back the report, a tap on what is done leads straight here. */
  private async isWanted(): Promise<boolean> {
    const { item } = this.widget
    if (!item?.finished || TaskUtils.answerPublic(item) || !this.isUntouched) return true
    let isWanted = false
    this.showMessageDialog(redoWarning, {
      confirmButtonStyle: 'warning',
      confirmCallback: () => {
        isWanted = true
      },
    })
    await whenUncovered(this.context)
    return isWanted
  }

  protected override storeAnswers(): Promise<boolean> {
    const userId = this.pupil?.id
    if (!userId) return Promise.resolve(false)
    if (this.isUntouched) return Promise.resolve(true)
    const entries = this.questions.map(each => QuestionCacheModel.ofQuestion(each, this._wasteTime))
    return PhoneticAnswerCacheUtils.save(userId, this.widget.itemId, entries)
  }

  protected override clearCache(): Promise<boolean> {
    return this.forgetAnswers()
  }

  // Answering.

  protected override onPageShown(index: number): void {
    super.onPageShown(index)
    const question = this.questions[index]
    if (!question) return
    this.clear(question)
    const before = this.questions[index - 1]
    if (before && index >= 2) before.isShowToNextButton = true
    if (question.answer === null) this._autoPlay(question)
  }

  private _autoPlay({ processList }: QuestionItemModel) {
    const { value } = ProcessMaterialTypeEnum.audio
    const material = processList.find(({ processMaterialType }) => processMaterialType === value)
    const url = filledText(material?.mediaUrl)
    if (material && url) this._audioPlayCallBack(material, url, null)
  }

  protected override clear(question: QuestionItemModel): void {
    if (question.answer !== null) return
    this.chosen = []
    for (const piece of question.optionItems) piece.selected = false
    question.answerData = ''
    this.setState()
  }

  protected override choose(question: QuestionItemModel, option: Option): void {
    if (question.answer !== null || question !== this.current || this.isLeaving) return
    if (question.processTypeId === ProcessTypeIdEnum.select.value) {
      option.selected = true
      this._answer(question, option.answer ?? false)
      this.showChoice()
      return
    }
    option.selected = !option.selected
    this.chosen = option.selected ? [...this.chosen, option] : this.chosen.filter(each => each !== option)
    question.answerData = this.chosen.map(({ text }) => text).join('')
    this.setState()
  }

  private _submitPieces(question: QuestionItemModel) {
    if (this.chosen.length === 0 || question.answer !== null || this.isLeaving) return
    const given = withoutBlanks(question.answerData ?? '')
    this._answer(
      question,
      question.conjunctionReferenceAnswer.some(each => withoutBlanks(each) === given),
    )
  }

  /**
   * Keeps the answer, lets it be heard and seen, and goes on after a moment when it was right. The host gets it before
   * the pupil sees the result, since the app may be closed at any moment.
   */
  private _answer(question: QuestionItemModel, isRight: boolean) {
    question.answer = isRight
    void this.keepAnswers()
    playAnswerSound(isRight)
    this._updateScrollPhysics()
    this.setState()
    if (isRight) void this._goOn(question)
  }

  private async _goOn(question: QuestionItemModel) {
    const isOver = () => !this.mounted || this.isLeaving || this.current !== question
    await new Promise(resolve => setTimeout(resolve, resultTime))
    if (isOver()) return
    await whenUncovered(this.context)
    if (!isOver()) this._toNext()
  }

  private readonly _toNext = () => {
    if (this.isControlFree && this._currentIndex < this.pageCount - 1) {
      this._pageController.jumpToPage(this._currentIndex + 1)
    }
  }

  protected override async keepResult(item: OralEvaluatedItemV2): Promise<boolean> {
    const question = this.current
    if (!question) return false
    // A report without a score counts as 0, but never costs the score that is there.
    const costsScore = question.evaluatedResult !== null && item.result?.overall == null
    if (costsScore || !isScored(question, item)) {
      this.showMessageDialogSingle(evaluationFailed)
      return false
    }
    await this.keepReading(item, async () => {
      Object.assign(question, { evaluatedResult: item, answer: true })
      await this.keepAnswers()
      return null
    })
    return question.evaluatedResult === item
  }

  // The way out.

  protected override async _halfwayExit(): Promise<void> {
    const loss = this.isKept ? '' : '退出后，本次的作答记录会丢失。'
    const goesOn = await this.ask(`${loss}一次性完成效果会更好哦~再坚持一下吧！`, {
      confirmText: '继续作答',
      confirmButtonStyle: 'warning',
      cancelText: this.isKept ? '保存进度并退出' : '退出',
    })
    if (!goesOn) this.closePage()
  }

  private readonly _finish = () => {
    if (!this.isControlFree) return
    if (this.isComplete()) void this.saveAnswer()
    else this._pageController.jumpToPage(this.findFirstNotDoneItem())
  }

  private get given(): GivenAnswers<string> {
    const info = toJsonText(answerDocument(this.questions))
    return { place: this.widget.itemId, answers: info, result: info }
  }

  private get known(): KnownAnswers<string> {
    const ask = async () => {
      const document = await inTime(this.loadHandedIn(), patience)
      return document && toJsonText(parseJson(document))
    }
    return { earlier: null, item: this.widget.item ?? this.widget.courseTask, ask }
  }

  protected override get shared(): SharedExercise {
    const { item, courseTask, itemId: place } = this.widget
    return { place, known: this.known, item: item ?? courseTask }
  }

  protected override sendAnswers(): Promise<boolean> {
    const { given } = this
    // Who does it again may well choose the same.
    const known = this.widget.isFinished ? null : this.known
    return this.sendOnce(given, known, () => this.sendDocument(given.result))
  }

  private async sendDocument(info: string): Promise<boolean> {
    this.failureText = '上传答案失败，请重试'
    const { item, courseTask, itemId } = this.widget
    const infoUrl = await this.uploadAnswers(info)
    if (infoUrl === null) return false
    const answer = {
      score: paperScore(this.questions),
      totalScore: 100,
      info,
      infoUrl,
      wasteTime: this._wasteTime,
      ...(item && { bagId: item.bagId, questionsId: this.paper.id }),
    }
    const { value: flag } = HomeworkType.phoneticPlanHomework
    return this.postAnswers(saveHomeworkRequest({ itemId, courseTask }, flag, answer))
  }

  /** A course hears of the words that were read badly before it gets the answers. */
  protected override async noteMistakes(): Promise<void> {
    const { item, courseTask, itemId, isFinished } = this.widget
    const category = item?.category ?? (courseTask ? courseSource : null)
    const read = { itemId, courseTask, category, redo: isFinished }
    void noteReadings(read, this.questions.flatMap(readingsOf))
    if (!courseTask) return
    const sent = WordErrorModel.dataCollect(this.pupil?.id ?? '', itemId)
    if (await this.whileLoading(inTime(sent, patience))) return
    this.failureText = '数据上传失败，请重试'
    throw new Error('The statistics have not taken the words')
  }

  protected override tellLists(isUnsure: boolean): void {
    const { item, courseTask } = this.widget
    if (item) new FinishHomeworkTask({ taskItem: item, isUnsure }).fireEvent()
    else new FinishCourseTask({ taskItem: courseTask, skipFollowUp: true, isUnsure }).fireEvent()
  }

  /**
   * The report takes the place of the practice, and of an older one from which the pupil has begun again. The teacher
   * may hold it back for now.
   */
  protected override leave(): void {
    const { navigator, route: own } = this.context
    const { item } = this.widget
    const { refreshData: isDone } = this._pageStatusData
    const isHeldBack = item !== null && !TaskUtils.answerPublic(item)
    const report = isDone && !isHeldBack ? phoneticReport(this.widget) : null
    if (!report) {
      if (isDone) this.toast(isHeldBack ? '要老师公布答案才能查看报告噢' : '数据异常')
      super.leave()
      return
    }
    const route = report.vlPushedRoute
    const isKept = (each: Route) => each !== own && each.settings.name !== route.settings.name
    void navigator.pushAndRemoveUntil(route, isKept, this._pageStatusData)
  }

  // What the pupil can do below the question.

  private isNextShown({ processTypeId, evaluatedResult, answer, isShowToNextButton }: QuestionItemModel) {
    if (isShowToNextButton === true || this._currentIndex >= this.pageCount - 1) return false
    if (!this.isPageAnswered(this._currentIndex)) return false
    const type = ProcessTypeIdEnum.fromValue(processTypeId)
    if (answer === null || type === null) return true
    return type === ProcessTypeIdEnum.record ? evaluatedResult !== null : !answer
  }

  protected override panelsOf(question: QuestionItemModel): ReactNode {
    const isLast = this._currentIndex === this.pageCount - 1
    const isDone = this.isPageAnswered(this._currentIndex)
    if (question.processTypeId === ProcessTypeIdEnum.conjunction.value && !isDone) {
      const submit = () => this._submitPieces(question)
      return <ActionPanel text="提交" isReady={this.chosen.length > 0} onTap={submit} />
    }
    if (this.isNextShown(question)) return <ActionPanel text="下一题" onTap={this._toNext} />
    return isLast && isDone && <ActionPanel text="完成" onTap={this._finish} />
  }
}
