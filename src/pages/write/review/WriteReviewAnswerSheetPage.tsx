import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import type { WriteDetailModel } from '../model/WriteDetailModel.ts'
import type { WriteModel } from '../model/WriteModel.ts'
import { PaperAnswerSheet } from '../widgets/PaperAnswerSheet.tsx'
import { ResultChip } from './widgets/ResultChip.tsx'

/** How each question of a reviewed paper was answered. */
export class WriteReviewAnswerSheetPage extends AppWidget {
  constructor(
    readonly writeDetailModel: WriteDetailModel,
    /** Shows the question in the review below. */
    readonly onTapLib: (question: WriteModel) => void,
  ) {
    super()
  }

  createState() {
    return new WriteReviewAnswerSheetPageState()
  }
}

class WriteReviewAnswerSheetPageState extends AppWidgetState<WriteReviewAnswerSheetPage> {
  override build(): ReactNode {
    const { writeDetailModel, onTapLib } = this.widget
    const open = (question: WriteModel) => {
      onTapLib(question)
      this.vlPop()
    }
    return (
      <PaperAnswerSheet
        paper={writeDetailModel}
        onBack={() => this.vlPop()}
        chipOf={(lib, question) => <ResultChip lib={lib} onTap={() => open(question)} />}
      />
    )
  }
}
