import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import styles from './BookShelf.module.css'
import { SeriesItem } from './SeriesItem.tsx'

export interface ShownBook {
  name: string | null
  coverPicture: string | null
}

interface BookShelfProps<Book> {
  series: readonly { name: string | null }[]
  /** The place of the series whose books are shown. */
  selected: number
  books: readonly Book[]
  onSelect: (index: number) => void
  onBook: (book: Book) => void
}

/** Two on a phone, and as many as fit on a tablet. */
function columnCount(): number {
  const { width } = ScreenMetrics.current
  const scale = ScaleEdgeInset.vlSetWidth
  return width <= 450 ? 2 : Math.floor((width - scale(110) - scale(30)) / scale(125))
}

/** The series of textbooks at the left, and the books of one of them. */
export function BookShelf<Book extends ShownBook>(props: BookShelfProps<Book>) {
  const { series, selected, books, onSelect, onBook } = props
  return (
    <div className={styles.shelf}>
      <nav className={styles.series}>
        {series.map(({ name }, index) => (
          <SeriesItem
            key={index}
            name={name}
            index={index}
            isSelected={index === selected}
            onTap={onSelect}
          />
        ))}
      </nav>
      <div key={selected} className={styles.books}>
        <div className={styles.grid} style={{ gridTemplateColumns: `repeat(${columnCount()}, 1fr)` }}>
          {books.map((book, index) => (
            <button key={index} type="button" className={styles.book} onClick={() => onBook(book)}>
              <span className={styles.cover}>
                {ImageUtils.setNetWorkImage(book.coverPicture, { width: '100%', height: '100%' })}
              </span>
              <span className={styles.name}>{TextSpanUtils.getSpan(book.name ?? '')}</span>
            </button>
          ))}
        </div>
      </div>
    </div>
  )
}
