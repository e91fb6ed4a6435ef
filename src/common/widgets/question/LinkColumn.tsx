/*
 * Draws one side of the joining exercise, each item with its picture or, without one, its text. It
 * holds no state: a tap hands the item with its side and row to the owner, and the picked look is
 * read from the item at the next drawing.
 */
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { VLLinkItem } from '@/publicModel/VLLinkItem.ts'
import styles from './LinkColumn.module.css'
import type { VLLinePoint } from './VLLineItem.ts'

interface LinkColumnProps {
  column: VLLinePoint['column']
  items: readonly VLLinkItem[]
  /** Null for items that are only to be looked at. */
  onTap: ((point: VLLinePoint) => void) | null
}

const contentOf = ({ picture, text }: VLLinkItem) =>
  picture ? (
    ImageUtils.setNetWorkImage(picture, { width: '100%', height: '100%', fit: 'contain' })
  ) : (
    <span className={styles.text}>{text}</span>
  )

/** The items of one side, one below the other. */
export function LinkColumn({ column, items, onTap }: LinkColumnProps) {
  // The row counts from 0 and is told with each tap; an item without text is named by side and row
  // plus one, so row 2 on the left is 左3.
  return (
    <div className={styles.column}>
      {items.map((item, row) =>
        onTap ? (
          <button
            key={row}
            type="button"
            className={`${styles.item} ${item.isPicked ? styles.picked : ''}`}
            aria-pressed={item.isPicked}
            aria-label={item.text || `${column === 'left' ? '左' : '右'}${row + 1}`}
            onClick={() => onTap({ item, column, row })}
          >
            {contentOf(item)}
          </button>
        ) : (
          <div key={row} className={styles.item}>
            {contentOf(item)}
          </div>
        ),
      )}
    </div>
  )
}
