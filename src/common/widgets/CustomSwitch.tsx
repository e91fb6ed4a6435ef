import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import styles from './CustomSwitch.module.css'

interface CustomSwitchProps {
  value: boolean
  /** Gets the opposite value; the owner keeps it and draws again. */
  onChanged: (value: boolean) => void
  /** What a screen reader calls the switch. */
  label: string
  /** In logical pixels. */
  size?: { width: number; height: number }
}

export function CustomSwitch({ value, onChanged, label, size }: CustomSwitchProps) {
  const { width, height } = size ?? {
    width: ScaleEdgeInset.vlSetWidth(40),
    height: ScaleEdgeInset.vlSetWidth(22),
  }
  return (
    <button
      type="button"
      role="switch"
      aria-checked={value}
      aria-label={label}
      className={styles.track}
      style={{ width, height }}
      onClick={() => onChanged(!value)}
    >
      <span
        className={styles.knob}
        style={{ width: height, transform: value ? `translateX(${width - height}px)` : 'none' }}
      />
    </button>
  )
}
