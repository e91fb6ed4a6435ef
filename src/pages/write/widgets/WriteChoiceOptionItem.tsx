import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import type { OptionsTypeModel } from '../model/OptionsTypeModel.ts'
import type { WrittenLibModel } from '../model/WrittenLibModel.ts'
import { OptionRows } from './OptionRows.tsx'

interface ChoiceOptions {
  /** One choice, or any number. */
  isSingle: boolean
  /** Gets the tapped option, after it has changed. */
  onChange: (option: OptionsTypeModel) => void
}

/** The options of a lib. */
export class WriteChoiceOptionItem extends AppWidget {
  constructor(
    readonly lib: WrittenLibModel,
    readonly options: ChoiceOptions,
  ) {
    super()
  }

  createState() {
    return new WriteChoiceOptionItemState()
  }
}

class WriteChoiceOptionItemState extends AppWidgetState<WriteChoiceOptionItem> {
  private readonly tap = (option: OptionsTypeModel) => {
    const { lib, options } = this.widget
    this.setState(() => {
      if (options.isSingle) {
        for (const each of lib.titleType?.optionsTypeList ?? []) each.isChoice = each === option
      } else option.isChoice = !option.isChoice
    })
    options.onChange(option)
  }

  override build(): ReactNode {
    const { lib, options } = this.widget
    return (
      <OptionRows
        options={lib.titleType?.optionsTypeList ?? []}
        isSingle={options.isSingle}
        onTap={this.tap}
      />
    )
  }
}
