import type { ReactNode } from 'react'
import styles from './ControlCells.module.css'

interface ControlCellProps {
  icon: string
  /** Under the icon. */
  children: ReactNode
  /** Where the text below changes by itself. */
  name?: string
  isOn?: boolean
  onTap: () => void
}

/** A small control with its text below. */
export function ControlCell({ icon, children, name, isOn, onTap }: ControlCellProps) {
  return (
    <button type="button" className={styles.cell} aria-label={name} aria-pressed={isOn} onClick={onTap}>
      <img src={icon} alt="" />
      <span>{children}</span>
    </button>
  )
}

interface ListeningPlayButtonProps {
  icon: string
  name: string
  isLarge?: boolean
  enabled?: boolean
  onTap: () => void
}

/** A control that is a picture alone. */
export function ListeningPlayButton({
  icon,
  name,
  isLarge = false,
  enabled = true,
  onTap,
}: ListeningPlayButtonProps) {
  return (
    <button
      type="button"
      className={`${styles.button} ${isLarge ? styles.large : ''}`}
      aria-label={name}
      disabled={!enabled}
      onClick={onTap}
    >
      <img src={icon} alt="" />
    </button>
  )
}
