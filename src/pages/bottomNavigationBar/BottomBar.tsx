import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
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
              <InlinePicture src={icon} className={styles.icon} />
              <InlinePicture src={selectedIcon} className={`${styles.icon} ${styles.selectedIcon}`} />
            </span>
            {label}
          </button>
        )
      })}
    </nav>
  )
}
