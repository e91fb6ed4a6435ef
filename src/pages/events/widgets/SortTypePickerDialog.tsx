import type { SortType } from '@/pages/events/models/SortType.ts'
import { SheetFrame } from '@/plugins/base_ui/widgets/SheetFrame.tsx'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import styles from './SortTypePickerDialog.module.css'

export class SortTypePickerDialog {
  /** Lets the pupil choose how to sort. Closing the sheet calls nothing. */
  static show(
    context: BuildContext,
    selected: SortType,
    options: readonly SortType[],
    onSelect: (sort: SortType) => void,
  ): void {
    const choice = showModal<SortType>(context, close => (
      <SheetFrame
        header={
          <button type="button" aria-label="关闭" className={styles.close} onClick={() => close()}>
            <img src="assets/images/public/icon_close_gary.png" alt="" />
          </button>
        }
        onClose={close}
      >
        {options.map(sort => (
          <button
            key={sort.value}
            type="button"
            aria-pressed={sort === selected}
            className={`${styles.row} ${sort === selected ? styles.selected : ''}`}
            onClick={() => close(sort)}
          >
            {sort === selected && <img src="assets/images/events/ic_arrow_down_orange.png" alt="" />}按
            {sort.label}
            排序
          </button>
        ))}
      </SheetFrame>
    ))
    void choice.then(sort => sort && onSelect(sort))
  }
}
