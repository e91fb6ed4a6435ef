import { useShownValue } from '@/toolkit/useShownValue.ts'
import styles from './VLCustomSwitch.module.css'

interface VLCustomSwitchProps {
  /** False reads after the model, true reads at speed. */
  value: boolean
  /** Of the knob, in logical pixels; the switch is two knobs wide. */
  size: { width: number; height: number }
  radius: number
  onChanged: (value: boolean) => void
}

export function VLCustomSwitch({ value, size: { width, height }, radius, onChanged }: VLCustomSwitchProps) {
  const [shown, show] = useShownValue(value)
  const flip = () => {
    show(!shown)
    onChanged(!shown)
  }
  return (
    <button
      type="button"
      role="switch"
      aria-checked={shown}
      aria-label={shown ? '速读' : '跟读'}
      className={styles.track}
      style={{ borderRadius: radius }}
      onClick={flip}
    >
      <span
        className={styles.knob}
        style={{ width, height, borderRadius: radius, transform: shown ? 'translateX(100%)' : 'none' }}
      />
      {['跟读', '速读'].map((label, index) => (
        <span
          key={label}
          className={`${styles.label} ${shown === (index === 1) ? styles.selected : ''}`}
          style={{ width, lineHeight: `${height}px` }}
        >
          {label}
        </span>
      ))}
    </button>
  )
}
