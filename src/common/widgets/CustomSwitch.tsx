import styles from './CustomSwitch.module.css'

interface CustomSwitchProps {
  value: boolean
  /** Gets the opposite value; the owner keeps it and draws again. */
  onChanged: (value: boolean) => void
  /** What a screen reader calls the switch. */
  label: string
}

export function CustomSwitch({ value, onChanged, label }: CustomSwitchProps) {
  return (
    <button
      type="button"
      role="switch"
      aria-checked={value}
      aria-label={label}
      className={styles.track}
      onClick={() => onChanged(!value)}
    >
      <span className={styles.knob} />
    </button>
  )
}
