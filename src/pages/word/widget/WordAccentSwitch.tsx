import type { ReactNode } from 'react'
import type { Accent } from '../utils/wordSound.ts'
import styles from './WordAccentSwitch.module.css'

interface WordAccentSwitchProps {
  accent: Accent
  onSwitch: (accent: Accent) => void
  /** What stands beside the switch in the same box. */
  children?: ReactNode
}

/** Lets the pupil choose between the British and the American way of speaking. */
export function WordAccentSwitch({ accent, onSwitch, children }: WordAccentSwitchProps) {
  return (
    <div className={styles.box}>
      <button type="button" className={styles.switch} onClick={() => onSwitch(accent === 1 ? 0 : 1)}>
        <span className={styles.pill}>
          <img src="assets/images/word/单词练习_切换读音.png" alt="" />
          {accent === 1 ? '英音' : '美音'}
        </span>
      </button>
      {children}
    </div>
  )
}
