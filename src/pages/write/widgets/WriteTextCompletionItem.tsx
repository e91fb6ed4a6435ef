import type { ReactNode } from 'react'
import type { BlankFillInfo } from '@/plugins/base_ui/widgets/textspan/BlankFillInfo.ts'
import { FillItemState, fillBlanksOf, sizeBlanks } from './FillItemState.tsx'
import { MarkedText } from './MarkedText.tsx'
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
    const { content, blankInfoListOfAllLib, fileList } = this.question
    return this.widgetOfPage(
      <MarkedText
        text={content}
        blanks={blankInfoListOfAllLib}
        pictures={fileList}
        className={styles.text}
      />,
      this.nextButton(this.question.isFinished()),
    )
  }
}
