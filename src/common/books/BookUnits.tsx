import type { ReactNode } from 'react'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import styles from './BookUnits.module.css'

export interface ShownUnit {
  id: string | null
  name: string | null
  shortName: string | null
}

interface BookHeadProps {
  name: string | null
  onChange: () => void
}

/** The book whose units are listed, and the way to another one. */
export function BookHead({ name, onChange }: BookHeadProps) {
  return (
    <header className={styles.head}>
      <img src="assets/images/listenAndReadTheText/icon_Book.png" alt="" />
      <h2>{TextSpanUtils.getSpan(name ?? '')}</h2>
      <button type="button" onClick={onChange}>
        更换
      </button>
    </header>
  )
}

interface UnitRowsProps<Unit> {
  units: readonly Unit[]
  /** Units that stand below another one. */
  isChild: (unit: Unit) => boolean
  /** The unit that was chosen before. */
  currentId: string | null
  onUnit: (unit: Unit) => void
}

export function UnitRows<Unit extends ShownUnit>(props: UnitRowsProps<Unit>): ReactNode {
  const { units, isChild, currentId, onUnit } = props
  return (
    <div className={styles.scroller}>
      <div className={styles.rows}>
        {units.map((unit, index) => {
          const isCurrent = currentId !== null && unit.id === currentId
          return (
            <button
              key={index}
              type="button"
              aria-current={isCurrent}
              className={`${styles.row} ${isChild(unit) ? styles.child : ''}`}
              onClick={() => onUnit(unit)}
            >
              <span className={styles.name}>{TextSpanUtils.getSpan(unit.name ?? unit.shortName ?? '')}</span>
              {isCurrent && <img src="assets/images/public/icon_picked_green.png" alt="" />}
            </button>
          )
        })}
      </div>
    </div>
  )
}
