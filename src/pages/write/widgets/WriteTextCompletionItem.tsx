import type { ReactNode } from 'react'
import type { BlankFillInfo } from '@/plugins/base_ui/widgets/textspan/BlankFillInfo.ts'
import type { QuestionType } from '../QuestionType.ts'
import { FillItemState, fillBlanksOf, sizeBlanks } from './FillItemState.tsx'
import { Passage } from './Passage.tsx'
import { WriteQuestionItem } from './WriteQuestionItem.tsx'
import styles from './WriteTextCompletionItem.module.css'

/** A text with blanks to type into. */
export class WriteTextCompletionItem extends WriteQuestionItem {
  createState() {
    return new WriteTextCompletionItemState()
  }
}

class WriteTextCompletionItemState extends FillItemState<WriteTextCompletionItem> {
  protected override readonly setUpBlanks = sizeBlanks

  protected override blankAfter(blank: BlankFillInfo) {
    const blanks = fillBlanksOf(this.question)
    return blanks[blanks.indexOf(blank) + 1]
  }

  override build(): ReactNode {
    return this.widgetOfPage(
      <Passage question={this.question} className={styles.text} />,
      this.nextButton(this.question.isFinished()),
    )
  }
}

export const textCompletion: QuestionType = {
  Item: WriteTextCompletionItem,
  isPassage: true,
  review(question) {
    sizeBlanks(question)
    return <Passage question={question} />
  },
}
