import { useEffect } from 'react'
import styles from './MockExamBubble.module.css'

interface MockExamBubbleProps {
  /** What it points at: the middle and the top, in logical pixels of the screen. */
  x: number
  y: number
  count: number
  onClose: () => void
}

const lifetime = 2000

/** Tells of the mock exams that wait, and goes by itself. */
export function MockExamBubble({ x, y, count, onClose }: MockExamBubbleProps) {
  useEffect(() => {
    const timer = setTimeout(onClose, lifetime)
    return () => clearTimeout(timer)
  }, [onClose])
  return (
    <div className={styles.bubble} style={{ left: x, top: y }}>
      <p className={styles.text}>有{count}场模考待完成</p>
      <img src="assets/images/模考通知_下标.png" alt="" className={styles.pointer} />
    </div>
  )
}
