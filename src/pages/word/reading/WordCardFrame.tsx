import type { ReactNode } from 'react'
import styles from './WordCardFrame.module.css'

interface WordCardFrameProps {
  /** The word with its sound and its meaning. It scrolls when it is too long. */
  word: ReactNode
  /** Of the space around the word. */
  className?: string | undefined
  /** What the pupil does with the word, below it. */
  children: ReactNode
}

/** A card that shows one word at a time. */
export function WordCardFrame({ word, className = '', children }: WordCardFrameProps) {
  return (
    <div className={styles.card}>
      <div className={`${styles.word} ${className}`}>{word}</div>
      {children}
    </div>
  )
}
