import type { ReactNode } from 'react'
import { WrittenTypesEnum } from '@/pages/enum/WrittenTypesEnum.ts'
import type { OptionsTypeModel } from '../model/OptionsTypeModel.ts'
import type { WrittenLibModel } from '../model/WrittenLibModel.ts'
import type { QuestionType } from '../QuestionType.ts'
import { AnswerBox } from './AnswerBox.tsx'
import { ChosenOptions } from './ChosenOptions.tsx'
import { LibPicture } from './LibPicture.tsx'
import { MarkedText } from './MarkedText.tsx'
import { Passage } from './Passage.tsx'
import { PassageItemState } from './PassageItemState.tsx'
import { WriteChoiceOptionItem } from './WriteChoiceOptionItem.tsx'
import { WriteQuestionItem } from './WriteQuestionItem.tsx'

/** A passage with questions: each has options to choose from, or a box to write into. */
export class WriteClozeItem extends WriteQuestionItem {
  createState() {
    return new WriteClozeItemState()
  }
}

class WriteClozeItemState extends PassageItemState<WriteClozeItem> {
  /** Its blanks change with the answers; without blanks it is made once, for it may be long. */
  private passage: ReactNode = null
  /** The pupil has gone to another lib, and wants to write. */
  private hasMoved = false

  private get isWritten(): boolean {
    return this.question.writtenType === WrittenTypesEnum.readAnswer
  }

  protected override showLib(position: number): void {
    this.hasMoved = true
    super.showLib(position)
  }

  private choose(lib: WrittenLibModel, option: OptionsTypeModel) {
    lib.setAnswerResultOnChoice()
    const [blank] = lib.blankInfoList
    if (blank) blank.text = option.letter
    this.question.isFinished({ reload: true })
    this.setState()
    this.showLib(this.position + 1)
  }

  private write(lib: WrittenLibModel, text: string) {
    lib.fillText = text || null
    lib.setAnswerResultOnFreeText()
    this.question.isFinished({ reload: true })
    this.setState()
  }

  protected override widgetOfPassage(): ReactNode {
    if (!this.isWritten) return super.widgetOfPassage()
    this.passage ??= super.widgetOfPassage()
    return this.passage
  }

  protected override widgetOfLib(lib: WrittenLibModel): ReactNode {
    const { titleType, fillText } = lib
    const onChange = (option: OptionsTypeModel) => this.choose(lib, option)
    return (
      <>
        <MarkedText text={titleType?.text} pictures={titleType?.textFileUrlList} />
        <LibPicture lib={lib} />
        {this.isWritten ? (
          <AnswerBox
            key={this.position}
            text={fillText ?? ''}
            autofocus={this.hasMoved}
            onChanged={text => this.write(lib, text)}
          />
        ) : (
          new WriteChoiceOptionItem(lib, { isSingle: true, onChange }).toElement()
        )}
      </>
    )
  }
}

export const cloze: QuestionType = {
  Item: WriteClozeItem,
  isPassage: true,
  review: question => <Passage question={question} />,
  detailOf: lib => (
    <>
      <LibPicture lib={lib} />
      {lib.writtenType !== WrittenTypesEnum.readAnswer && <ChosenOptions lib={lib} />}
    </>
  ),
}
