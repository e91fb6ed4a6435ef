import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { PageRoute } from '@/toolkit/Route.ts'
import type { WriteDetailModel } from './model/WriteDetailModel.ts'
import type { WriteModel } from './model/WriteModel.ts'
import type { WrittenLibModel } from './model/WrittenLibModel.ts'
import styles from './WriteAnswerSheetPage.module.css'
import { LibChip, PaperAnswerSheet } from './widgets/PaperAnswerSheet.tsx'

type OnTapLib = (lib: WrittenLibModel, question: WriteModel) => void

interface WriteAnswerSheetOptions {
  /** Hands in by itself after a moment. */
  autoSubmitAnswer: boolean
  /** Shows the question in the practice below. */
  onTapLib: OnTapLib
  /** The answers are on their way, so the sheet has to stay. */
  isBusy: () => boolean
  /** Hands the paper in and, when that was right, leaves it. */
  submitAnswer: (isAutomatic: boolean) => Promise<void>
}

/** Milliseconds in which the pupil sees what is about to be handed in. */
const automaticDelay = 500

/** Which questions of a paper are answered, and the way to hand it in. */
export class WriteAnswerSheetPage extends AppWidget {
  constructor(
    readonly writeDetailModel: WriteDetailModel,
    readonly options: WriteAnswerSheetOptions,
  ) {
    super()
  }

  override get vlPushedRoute(): PageRoute {
    return new PageRoute(() => this.toElement(), { settings: this.vlBaseSettings, isPart: true })
  }

  createState() {
    return new WriteAnswerSheetPageState()
  }
}

class WriteAnswerSheetPageState extends AppWidgetStateRouteAware<WriteAnswerSheetPage> {
  private openCount = 0
  private timer: ReturnType<typeof setTimeout> | undefined

  override initState(): void {
    const { writeDetailModel: paper, options } = this.widget
    paper.refreshFinishedAndTotalLibsCount()
    this.openCount = paper.totalLibsCount - paper.finishedLibsCount
    if (options.autoSubmitAnswer) {
      this.timer = setTimeout(() => {
        if (this.isOpen) void options.submitAnswer(true)
      }, automaticDelay)
    }
    super.initState()
  }

  private readonly _submitAnswer = () => {
    clearTimeout(this.timer)
    void this.widget.options.submitAnswer(false)
  }

  private readonly close = () => {
    if (!this.widget.options.isBusy()) this.vlPop()
  }

  private readonly tapLib: OnTapLib = (lib, question) => {
    if (this.widget.options.isBusy()) return
    this.widget.options.onTapLib(lib, question)
    this.vlPop()
  }

  /** To the first question that is still open. */
  private readonly goOn = () => {
    const questions = this.widget.writeDetailModel.titles.flatMap(title => title.questions)
    for (const question of questions) {
      const lib = question.libs.find(each => !each.isFinished)
      if (!lib) continue
      this.tapLib(lib, question)
      return
    }
    this.close()
  }

  private _widgetOfHeader(): ReactNode {
    if (this.openCount < 1) return null
    return (
      <button type="button" className={styles.open} onClick={this.goOn}>
        {this.openCount}道题未作答，继续作答
        <img src="assets/images/public/icon_next_red_42.png" alt="" />
      </button>
    )
  }

  override build(): ReactNode {
    return (
      <VLWillPopScope onWillPop={() => !this.widget.options.isBusy()}>
        <PaperAnswerSheet
          paper={this.widget.writeDetailModel}
          header={this._widgetOfHeader()}
          onBack={this.close}
          chipOf={(lib, question) => (
            <LibChip
              lib={lib}
              look={lib.isFinished ? styles.answered : styles.unanswered}
              onTap={() => this.tapLib(lib, question)}
            />
          )}
          footer={
            <div className={styles.submit}>
              <AppCommonButton text="提交作答" onTap={this._submitAnswer} />
            </div>
          }
        />
      </VLWillPopScope>
    )
  }

  override dispose(): void {
    clearTimeout(this.timer)
    super.dispose()
  }
}
