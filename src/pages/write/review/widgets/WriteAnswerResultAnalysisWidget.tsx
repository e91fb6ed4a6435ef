import type { ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import type { WriteModel } from '../../model/WriteModel.ts'
import type { QuestionType } from '../../QuestionType.ts'
import { MarkedText } from '../../widgets/MarkedText.tsx'
import { withoutBlanks } from '../../widgets/withoutBlanks.ts'
import { AnalysisTexts } from './AnalysisTexts.tsx'
import { LibResult } from './LibResult.tsx'
import { LibsResult } from './LibsResult.tsx'
import { ResultChip } from './ResultChip.tsx'
import styles from './WriteAnswerResultAnalysisWidget.module.css'

/** Under a reviewed question: whether the answer is right, what the right one is and, when opened, why. */
export class WriteAnswerResultAnalysisWidget extends AppWidget {
  constructor(
    readonly question: WriteModel,
    readonly type: QuestionType,
    options: AppWidgetOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new WriteAnswerResultAnalysisWidgetState()
  }
}

export class WriteAnswerResultAnalysisWidgetState extends AppWidgetState<WriteAnswerResultAnalysisWidget> {
  private isExpanded = false
  /** The place of the lib on show. */
  private position = 0

  expand(isExpanded: boolean): void {
    if (isExpanded === this.isExpanded) return
    this.setState(() => {
      this.isExpanded = isExpanded
    })
  }

  /** A question with several libs shows one of them, and a passage does not have their texts in it. */
  private _widgetOfHeader(): ReactNode {
    const { question, type } = this.widget
    const { libs } = question
    const body = libs[this.position]?.titleType
    if (libs.length < 2 && !type.detailOf) return null
    return (
      <>
        {libs.length > 1 && (
          <div className={styles.chips}>
            {libs.map((lib, position) => (
              <ResultChip
                key={position}
                lib={lib}
                isSelected={position === this.position}
                onTap={() =>
                  this.setState(() => {
                    this.position = position
                  })
                }
              />
            ))}
          </div>
        )}
        <MarkedText
          text={withoutBlanks(body?.text)}
          pictures={body?.textFileUrlList}
          className={styles.question}
        />
      </>
    )
  }

  private _widgetsOfWritten(): ReactNode {
    const { question, type } = this.widget
    const lib = question.libs[this.position]
    if (!lib) return null
    return (
      <>
        {type.rightAnswersOf ? (
          <LibsResult libs={question.libs} />
        ) : (
          <>
            {this._widgetOfHeader()}
            {this.isExpanded && type.detailOf?.(lib)}
            <LibResult lib={lib} />
          </>
        )}
        {this.isExpanded && <AnalysisTexts question={question} lib={lib} type={type} />}
      </>
    )
  }

  override build(): ReactNode {
    const { isExpanded } = this
    return (
      <section className={styles.panel}>
        <button
          type="button"
          className={styles.toggle}
          aria-expanded={isExpanded}
          onClick={() => this.expand(!isExpanded)}
        >
          <img
            src="assets/images/public/ic_arrow_down_gray_36x30.png"
            alt=""
            className={isExpanded ? '' : styles.turned}
          />
          {isExpanded ? '收起' : '展开'}
        </button>
        <div className={styles.box}>{this._widgetsOfWritten()}</div>
      </section>
    )
  }
}
