import type { ReactNode } from 'react'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { QuestionType } from '../QuestionType.ts'
import { FillItemState, fillBlanksOf, sizeBlanks } from './FillItemState.tsx'
import { LibSections } from './LibSections.tsx'
import { WriteQuestionItem } from './WriteQuestionItem.tsx'

/** Sentences with blanks to type into. */
export class WriteSingleFillItem extends WriteQuestionItem {
  createState() {
    return new WriteSingleFillItemState()
  }
}

class WriteSingleFillItemState extends FillItemState<WriteSingleFillItem> {
  protected override readonly setUpBlanks = sizeBlanks

  protected override blankAfter() {
    return fillBlanksOf(this.question).find(({ text }) => !VLString.isNotEmpty(text))
  }

  override build(): ReactNode {
    return this.widgetOfPage(
      <LibSections question={this.question} />,
      this.nextButton(this.question.isFinished()),
    )
  }
}

export const singleFill: QuestionType = {
  Item: WriteSingleFillItem,
  review(question) {
    sizeBlanks(question)
    return <LibSections question={question} />
  },
}
