import styles from './SeriesItem.module.css'

interface SeriesItemProps {
  name: string | null
  index: number
  isSelected: boolean
  onTap: (index: number) => void
}

/** A series of textbooks in the column from which one is chosen. */
export function SeriesItem({ name, index, isSelected, onTap }: SeriesItemProps) {
  return (
    <button
      type="button"
      className={`${styles.item} ${isSelected ? styles.selected : ''}`}
      aria-current={isSelected}
      onClick={() => !isSelected && onTap(index)}
    >
      <span>{name}</span>
    </button>
  )
}
