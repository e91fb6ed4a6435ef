import type { ReactNode } from 'react'
import type { VLLineItem } from '@/common/widgets/question/VLLineItem.ts'
import type { VLLinkWidget } from '@/common/widgets/question/VLLinkWidget.tsx'
import type { WriteModel } from '../model/WriteModel.ts'
import type { QuestionType } from '../QuestionType.ts'
import styles from './LibSection.module.css'
import { linkWidgetOf, rightLinksOf } from './linkWidgetOf.ts'
import { MarkedText } from './MarkedText.tsx'
import { WriteQuestionItem, WriteQuestionItemState } from './WriteQuestionItem.tsx'

/** What the question says, above the two columns. */
const pageOf = ({ content, fileList }: WriteModel, link: VLLinkWidget | null) => (
  <section className={styles.lib}>
    <MarkedText text={content} pictures={fileList} />
    {link?.toElement()}
  </section>
)

/** Two columns whose items belong together. */
export class WriteSelectConnectionItem extends WriteQuestionItem {
  createState() {
    return new WriteSelectConnectionItemState()
  }
}

class WriteSelectConnectionItemState extends WriteQuestionItemState<WriteSelectConnectionItem> {
  private link: VLLinkWidget | null = null

  override initState(): void {
    super.initState()
    this.link = linkWidgetOf(this.question.dataOfReviewLink(false), { onFinished: this._finishedCallback })
  }

  /** The lines are the answers: a lib without one is open. */
  private readonly _finishedCallback = (lines: VLLineItem[]): void => {
    const pairs = new Map(
      lines.map(({ start, end }) => {
        const [left, right] = start.column === 'left' ? [start, end] : [end, start]
        return [left.item.id, right.item.id]
      }),
    )
    for (const lib of this.question.libs) {
      const answer = pairs.get(lib.id)
      for (const option of lib.titleType?.optionsTypeList ?? []) {
        option.isChoice = answer !== undefined && option.id === answer
      }
      lib.setAnswerResultOnChoice()
    }
    this.question.isFinished({ reload: true })
    this.setState()
  }

  override build(): ReactNode {
    return this.widgetOfPage(pageOf(this.question, this.link), this.nextButton(this.question.isFinished()))
  }
}

export const connection: QuestionType = {
  Item: WriteSelectConnectionItem,
  isPassage: true,
  review: question => pageOf(question, linkWidgetOf(question.dataOfReviewLink(true))),
  rightAnswersOf: question => linkWidgetOf(rightLinksOf(question), { delay: 0 }).toElement(),
}
