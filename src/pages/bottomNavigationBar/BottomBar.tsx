import styles from './BottomBar.module.css'
import { tabs } from './tabs.tsx'

interface BottomBarProps {
  current: number
  onTap: (index: number) => void
}

export function BottomBar({ current, onTap }: BottomBarProps) {
  return (
    <nav className={styles.bar}>
      {tabs.map(({ label, icon, selectedIcon }, index) => {
        const selected = index === current
        return (
          <button
            key={label}
            type="button"
            className={`${styles.item} ${selected ? styles.selected : ''}`}
            aria-current={selected ? 'page' : undefined}
            onClick={() => onTap(index)}
          >
            {/* Both lie there from the start, so that a tap never waits for a picture. */}
            <span className={styles.icons}>
              <img src={icon} alt="" className={styles.icon} />
              <img src={selectedIcon} alt="" className={`${styles.icon} ${styles.selectedIcon}`} />
            </span>
            {label}
          </button>
        )
      })}
    </nav>
  )
}
