import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import type { DataParamItem } from '@/pages/expand/models/DataParamItem.ts'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { SheetFrame } from '@/plugins/base_ui/widgets/SheetFrame.tsx'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import type { EnrollmentYearWithDifficultyItem } from '@/publicModel/EnrollmentYearWithDifficultyItem.ts'
import type { ExpandDubVideoConditionPickItem } from '@/publicModel/ExpandDubVideoConditionPickItem.ts'
import type { TagCategorySubTagItem } from '@/publicModel/TagCategorySubTagItem.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import styles from './ExpandDubVideoCondition.module.css'

export type ConditionItem = ExpandDubVideoConditionPickItem | EnrollmentYearWithDifficultyItem

export const textOfCondition = (item: ConditionItem): string =>
  'difficulty' in item ? item.difficulty.label : item.name

type Callback<Item> = (items: Item[]) => void

export type ShowCondition<Item> = (
  context: BuildContext,
  items: Item[],
  reset: Callback<Item>,
  confirm: Callback<Item>,
) => void

/** A filter of the catalogue: any number of options, which it marks in place. */
abstract class ConditionWidget<Item extends ConditionItem> extends AppWidget {
  constructor(
    readonly items: Item[],
    readonly confirm: Callback<Item>,
    readonly reset: Callback<Item>,
  ) {
    super()
  }

  createState() {
    return new ConditionWidgetState<Item>()
  }
}

function showSheet(context: BuildContext, sheet: AppWidget) {
  void showModal(context, close => (
    <SheetFrame
      header={
        <button type="button" aria-label="收起" className={styles.close} onClick={() => close()}>
          <img src="assets/images/public/icon_close_gary.png" alt="" />
        </button>
      }
      onClose={close}
    >
      {sheet.toElement()}
    </SheetFrame>
  ))
}

class ConditionWidgetState<Item extends ConditionItem> extends AppWidgetState<ConditionWidget<Item>> {
  private get hasPicked(): boolean {
    return this.widget.items.some(({ isPicked }) => isPicked)
  }

  private _toggle(item: Item) {
    this.setState(() => {
      item.isPicked = !item.isPicked
    })
  }

  private readonly _reset = () => {
    if (!this.hasPicked) return
    const { items, reset } = this.widget
    this.vlPop()
    for (const item of items) item.isPicked = false
    reset(items)
  }

  private readonly _confirm = () => {
    const { items, confirm } = this.widget
    this.vlPop()
    confirm(items)
  }

  override build(): ReactNode {
    const { items } = this.widget
    return (
      <div className={styles.condition}>
        <div className={styles.options}>
          {items.map((item, index) => (
            <button
              key={index}
              type="button"
              aria-pressed={item.isPicked}
              className={styles.option}
              onClick={() => this._toggle(item)}
            >
              {textOfCondition(item)}
            </button>
          ))}
        </div>
        <div className={styles.buttons}>
          <AppCommonButton
            text="重置"
            buttonStyle="cancel"
            textColor={this.hasPicked ? 0xff333333 : 0xffb3b3b9}
            onTap={this._reset}
          />
          <AppCommonButton text="确定" upColor={0xfff87858} downColor={0xfff87858} onTap={this._confirm} />
        </div>
      </div>
    )
  }
}

/** Which kinds of films. */
export class ExpandDubVideoConditionPickTypesWidget extends ConditionWidget<DataParamItem> {
  static show(
    context: BuildContext,
    items: DataParamItem[],
    reset: Callback<DataParamItem>,
    confirm: Callback<DataParamItem>,
  ): void {
    showSheet(context, new ExpandDubVideoConditionPickTypesWidget(items, confirm, reset))
  }
}

/** How difficult. */
export class ExpandDubVideoConditionPickTextbooksWidget extends ConditionWidget<EnrollmentYearWithDifficultyItem> {
  static show(
    context: BuildContext,
    items: EnrollmentYearWithDifficultyItem[],
    reset: Callback<EnrollmentYearWithDifficultyItem>,
    confirm: Callback<EnrollmentYearWithDifficultyItem>,
  ): void {
    showSheet(context, new ExpandDubVideoConditionPickTextbooksWidget(items, confirm, reset))
  }
}

/** About what. */
export class ExpandDubVideoConditionPickThemesWidget extends ConditionWidget<TagCategorySubTagItem> {
  static show(
    context: BuildContext,
    items: TagCategorySubTagItem[],
    reset: Callback<TagCategorySubTagItem>,
    confirm: Callback<TagCategorySubTagItem>,
  ): void {
    showSheet(context, new ExpandDubVideoConditionPickThemesWidget(items, confirm, reset))
  }
}
