import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { GlobalKey } from '@/toolkit/Widget.tsx'
import type { WriteModel } from '../../model/WriteModel.ts'
import type { QuestionType } from '../../QuestionType.ts'
import { TouchWatch } from '../../widgets/TouchWatch.tsx'
import styles from '../../widgets/WriteQuestionItem.module.css'
import { questionHelp } from '../../widgets/WriteQuestionItem.tsx'
import {
  WriteAnswerResultAnalysisWidget,
  type WriteAnswerResultAnalysisWidgetState,
} from './WriteAnswerResultAnalysisWidget.tsx'

/** A question with the pupil's answers, above its analysis. */
export class WriteReviewItem extends AppWidget {
  constructor(
    readonly question: WriteModel,
    readonly type: QuestionType,
  ) {
    super()
  }

  createState() {
    return new WriteReviewItemState()
  }
}

class WriteReviewItemState extends AppWidgetState<WriteReviewItem> {
  private readonly analysis = new GlobalKey<WriteAnswerResultAnalysisWidgetState>()

  private readonly closeAnalysis = () => this.analysis.currentState?.expand(false)

  override build(): ReactNode {
    const { question, type } = this.widget
    return (
      <div className={styles.page}>
        <TouchWatch onTouched={this.closeAnalysis} className={styles.content}>
          {questionHelp(question)}
          {type.review(question)}
        </TouchWatch>
        {new WriteAnswerResultAnalysisWidget(question, type, { key: this.analysis }).toElement()}
      </div>
    )
  }
}
