import type { ReactNode } from 'react'
import type { OptionsTypeModel } from '../model/OptionsTypeModel.ts'
import type { WrittenLibModel } from '../model/WrittenLibModel.ts'
import type { QuestionType } from '../QuestionType.ts'
import { ChosenOptions } from './ChosenOptions.tsx'
import { OptionRows } from './OptionRows.tsx'
import { Passage } from './Passage.tsx'
import { PassageItemState } from './PassageItemState.tsx'
import { WriteQuestionItem } from './WriteQuestionItem.tsx'

/** A passage whose blanks share their options, each for one blank. */
export class WriteChoiceSortItem extends WriteQuestionItem {
  createState() {
    return new WriteChoiceSortItemState()
  }
}

const optionsOf = (lib: WrittenLibModel): readonly OptionsTypeModel[] => lib.titleType?.optionsTypeList ?? []

class WriteChoiceSortItemState extends PassageItemState<WriteChoiceSortItem> {
  override initState(): void {
    super.initState()
    this._refreshAllOptionSelectStates()
  }

  /** Greys what another blank has. The options of all blanks are the same by their places. */
  private _refreshAllOptionSelectStates() {
    const { libs } = this.question
    const chosen = new Set(
      libs.flatMap(lib => optionsOf(lib).flatMap((option, place) => (option.isChoice ? place : []))),
    )
    for (const lib of libs) {
      optionsOf(lib).forEach((option, place) => {
        option.isSelect = chosen.has(place) && !option.isChoice
      })
    }
  }

  private tap(lib: WrittenLibModel, option: OptionsTypeModel) {
    // The first tap on what another blank has only makes it free to be chosen.
    if (option.isSelect) {
      this.setState(() => {
        option.isSelect = false
      })
      return
    }
    const isChosen = !option.isChoice
    for (const each of optionsOf(lib)) each.isChoice = each === option && isChosen
    const [blank] = lib.blankInfoList
    if (blank) blank.text = isChosen ? option.letter : ''
    lib.setAnswerResultOnChoice()
    this._refreshAllOptionSelectStates()
    this.question.isFinished({ reload: true })
    this.setState()
    if (isChosen) this.showLib(this.position + 1)
  }

  protected override widgetOfLib(lib: WrittenLibModel): ReactNode {
    return <OptionRows options={optionsOf(lib)} onTap={option => this.tap(lib, option)} />
  }
}

export const choiceSort: QuestionType = {
  Item: WriteChoiceSortItem,
  isPassage: true,
  review: question => <Passage question={question} />,
  detailOf: lib => <ChosenOptions lib={lib} />,
}
