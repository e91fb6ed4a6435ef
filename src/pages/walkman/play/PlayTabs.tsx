import styles from './PlayTabs.module.css'

interface PlayTabsProps<T extends string> {
  tabs: readonly T[]
  current: T
  onTap: (tab: T) => void
}

/** Which side of the material is seen. */
export function PlayTabs<T extends string>({ tabs, current, onTap }: PlayTabsProps<T>) {
  return (
    <div role="tablist" className={styles.tabs}>
      {tabs.map(tab => (
        <button
          key={tab}
          type="button"
          role="tab"
          aria-selected={tab === current}
          className={tab === current ? styles.selected : undefined}
          onClick={() => onTap(tab)}
        >
          {tab}
        </button>
      ))}
    </div>
  )
}
