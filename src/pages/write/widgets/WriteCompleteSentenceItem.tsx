import type { ReactNode } from 'react'
import type { QuestionType } from '../QuestionType.ts'
import { FillItemState, widenBlanks } from './FillItemState.tsx'
import { SentenceContent } from './SentenceContent.tsx'
import { WriteQuestionItem } from './WriteQuestionItem.tsx'

/** Sentences whose missing part, or the whole of them, is written into a box of its own. */
export class WriteCompleteSentenceItem extends WriteQuestionItem {
  createState() {
    return new WriteCompleteSentenceItemState()
  }
}

class WriteCompleteSentenceItemState extends FillItemState<WriteCompleteSentenceItem> {
  protected override readonly setUpBlanks = widenBlanks

  protected override blankAfter() {
    return null
  }

  override build(): ReactNode {
    return this.widgetOfPage(
      <SentenceContent question={this.question} />,
      this.nextButton(this.question.isFinished()),
    )
  }
}

export const completeSentence: QuestionType = {
  Item: WriteCompleteSentenceItem,
  review(question) {
    widenBlanks(question)
    return <SentenceContent question={question} />
  },
}
