import styles from './FilterBar.module.css'

interface FilterBarProps {
  filters: readonly { filter: { label: string; picked: readonly unknown[] }; onTap: () => void }[]
}

/** Stays above the videos, with what they are narrowed to. */
export const FilterBar = ({ filters }: FilterBarProps) => (
  <div className={styles.bar}>
    <h2 className={styles.title}>视频片段</h2>
    <div className={styles.filters}>
      {filters.map(({ filter, onTap }, index) => {
        const isUsed = filter.picked.length > 0
        const arrow = isUsed
          ? 'assets/images/public/icon_down_orange.png'
          : 'assets/images/public/icon_down_gray.png'
        return (
          <button
            key={index}
            type="button"
            className={`${styles.filter} ${isUsed ? styles.used : ''}`}
            onClick={onTap}
          >
            <span>{filter.label}</span>
            <img src={arrow} alt="" />
          </button>
        )
      })}
    </div>
  </div>
)
