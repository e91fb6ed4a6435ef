import type { ReactNode } from 'react'
import { WrittenTypesEnum } from '@/pages/enum/WrittenTypesEnum.ts'
import type { WrittenLibModel } from '../model/WrittenLibModel.ts'
import type { QuestionType } from '../QuestionType.ts'
import { ChosenOptions } from './ChosenOptions.tsx'
import { LibSections } from './LibSections.tsx'
import { WriteChoiceOptionItem } from './WriteChoiceOptionItem.tsx'
import { WriteQuestionItem, WriteQuestionItemState } from './WriteQuestionItem.tsx'

/** Answers a question with one option, or with several. */
export class WriteSingleChoiceItem extends WriteQuestionItem {
  createState() {
    return new WriteSingleChoiceItemState()
  }
}

const isSingleChoice = ({ writtenType }: WrittenLibModel) => writtenType === WrittenTypesEnum.singleChoice

class WriteSingleChoiceItemState extends WriteQuestionItemState<WriteSingleChoiceItem> {
  private hasNext = false

  private optionsOf(lib: WrittenLibModel): ReactNode {
    const isSingle = isSingleChoice(lib)
    const onChange = () =>
      this.setState(() => {
        this.hasNext = lib.titleType?.selectedOptions.length !== 0
        lib.setAnswerResultOnChoice()
      })
    return new WriteChoiceOptionItem(lib, { isSingle, onChange }).toElement()
  }

  override build(): ReactNode {
    return this.widgetOfPage(
      <LibSections question={this.question} optionsOf={lib => this.optionsOf(lib)} />,
      this.nextButton(this.hasNext),
    )
  }
}

export const choice: QuestionType = {
  Item: WriteSingleChoiceItem,
  review: question => <LibSections question={question} optionsOf={lib => <ChosenOptions lib={lib} />} />,
}
