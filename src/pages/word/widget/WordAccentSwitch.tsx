import type { ReactNode } from 'react'
import type { Accent } from '../utils/wordSound.ts'
import styles from './WordAccentSwitch.module.css'

interface WordAccentSwitchProps {
  accent: Accent
  onSwitch: (accent: Accent) => void
  /** For a sound that is only written. */
  isShort?: boolean
  /** What stands beside the switch in the same box. */
  children?: ReactNode
}

/** Lets the pupil choose between the British and the American way of speaking. */
export function WordAccentSwitch({ accent, onSwitch, isShort = false, children }: WordAccentSwitchProps) {
  return (
    <div className={styles.box}>
      <button type="button" className={styles.switch} onClick={() => onSwitch(accent === 1 ? 0 : 1)}>
        <span className={styles.pill}>
          <img src="assets/images/word/单词练习_切换读音.png" alt="" />
          {accent === 1 ? '英' : '美'}
          {!isShort && '音'}
        </span>
      </button>
      {children}
    </div>
  )
}
