import type { ReactNode } from 'react'
import { openScreen } from '@/common/utils/openScreen.ts'
import { parseJson } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import type { QuestionItemModel } from '@/publicModel/QuestionItemModel.ts'
import { readAnswers } from '../model/answerDocument.ts'
import { PhoneticAnswerSheet } from '../widget/PhoneticAnswerSheet.tsx'
import styles from './PhoneticPagesState.module.css'
import { PhoneticPagesState } from './PhoneticPagesState.tsx'

/** The pupil looks at what was handed in. Nothing can be changed; what was left out can be read, just to try. */
export class PhoneticReportState extends PhoneticPagesState {
  private isSheetShown = false
  private areAnswersThere = false

  override initState(): void {
    super.initState()
    void this.loadPaper()
  }

  protected override get keepsAnswers(): boolean {
    return false
  }

  protected override get isUntouched(): boolean {
    return true
  }

  protected override get remainingCount(): number {
    return 0
  }

  protected override get progressCount(): number {
    return Math.min(this._currentIndex + 1, this.pageCount)
  }

  protected override isPageAnswered(): boolean {
    return true
  }

  protected override storeAnswers = () => Promise.resolve(false)
  protected override clearCache = () => Promise.resolve(true)
  protected override sendAnswers = () => Promise.resolve(false)
  protected override choose(): void {}
  protected override clear(): void {}

  protected override showReading(question: QuestionItemModel): void {
    this._controls.isRecordDisabled = !this.areAnswersThere || question.evaluatedResult !== null
    super.showReading(question)
  }

  protected override async keepResult(evaluatedResult: OralEvaluatedItemV2): Promise<boolean> {
    if (this.current) Object.assign(this.current, { evaluatedResult, answer: true })
    return true
  }

  /** The answers may come later than the questions. */
  protected override async openPaper(): Promise<void> {
    this.openPages()
    void this._getAnswerData()
  }

  /** Who had begun once more and left would not find these answers again: the lists open the report. */
  private async offerToGoOn() {
    const { item, courseTask } = this.widget
    const kept = (item ?? courseTask)?.canRedo ? await this.keptAnswers() : null
    if (!kept) return
    // They have arrived, only the phone was closed before it heard so.
    if (this.questions.every((question, index) => kept[index]?.isAnswerOf(question))) {
      void this.forgetAnswers()
      return
    }
    const options = { confirmText: '继续作答', cancelText: '查看解析' }
    if (!(await this.ask('上次重新作答还没有完成，要接着做吗？', options))) return
    void openScreen(this.context, async () => this.widget.again({ item, courseTask }), { replaces: true })
  }

  /** Without them the paper would look as if the pupil had answered nothing. */
  private async _getAnswerData(): Promise<void> {
    const document = await this.loadHandedIn().catch(error => {
      this.printLog(String(error))
      return null
    })
    if (!document) {
      if (await this.ask('获取答案失败，请重试', { confirmText: '重试' })) await this._getAnswerData()
      return
    }
    if (!this.mounted) return
    readAnswers(this.questions, parseJson(document))
    this.areAnswersThere = true
    if (this.current) this.showReading(this.current)
    this.setState()
    await this.offerToGoOn()
  }

  private readonly _toggleSheet = () =>
    this.setState(() => {
      this.isSheetShown = !this.isSheetShown
    })

  protected override get action(): ReactNode {
    return (
      <button type="button" className={styles.sheetButton} aria-label="答题卡" onClick={this._toggleSheet}>
        <img src="assets/images/phonetic/icon_show_answer.png" alt="" />
      </button>
    )
  }

  protected override panelsOf({ parseText }: QuestionItemModel): ReactNode {
    return VLString.isNotEmpty(parseText) && <footer className={styles.analysis}>{parseText}</footer>
  }

  override widgetOfContent(): ReactNode {
    const jump = (index: number) => {
      this._pageController.jumpToPage(index)
      this._toggleSheet()
    }
    return (
      <>
        {super.widgetOfContent()}
        {this.isSheetShown && (
          <PhoneticAnswerSheet questions={this.questions} onJump={jump} onClose={this._toggleSheet} />
        )}
      </>
    )
  }
}
