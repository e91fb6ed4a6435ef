import type { ReactNode } from 'react'
import styles from './AudioControlButton.module.css'

interface AudioControlButtonProps {
  label: string
  /** Leaves the name to those who cannot see the button. */
  withoutText?: boolean
  /** A picture, or a view of the size. */
  face: ReactNode
  /** In logical pixels. */
  size: number
  enabled?: boolean
  playing?: boolean
  /** Has been tapped, and takes its time. */
  waiting?: boolean
  onTap: () => void
}

/** A round button with its name below. Half seen and deaf while there is nothing to play. */
export function AudioControlButton(props: AudioControlButtonProps) {
  const { label, withoutText = false, face, size, enabled = true, playing, waiting = false, onTap } = props
  return (
    <button
      type="button"
      className={`${styles.button} ${waiting ? styles.waiting : ''}`}
      aria-busy={waiting}
      aria-label={label}
      aria-pressed={playing}
      disabled={!enabled}
      onClick={onTap}
    >
      <span className={styles.face} style={{ width: size, height: size }}>
        {typeof face === 'string' ? <img src={face} alt="" /> : face}
      </span>
      {!withoutText && label}
    </button>
  )
}
