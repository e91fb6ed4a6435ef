import { useEffect, useRef, useState } from 'react'
import { watchKnob } from '@/common/widgets/watchKnob.ts'
import { useNotified } from '@/toolkit/useNotified.ts'
import type { CoursePlaybackSession } from './CoursePlaybackSession.ts'
import styles from './ProgressSlider.module.css'

interface ProgressSliderProps {
  session: CoursePlaybackSession
  canSeek?: boolean
  className?: string | undefined
  onSeek?: () => void
}

/** How far the lesson is, on a line that can be tapped and dragged. */
export function ProgressSlider({ session, canSeek = true, className = '', onSeek }: ProgressSliderProps) {
  const { position, duration, controllerPhase } = useNotified(session, () => session.state)
  const isEnabled = canSeek && duration > 0 && controllerPhase === 'ready'
  /** Where the finger holds the knob. */
  const [held, hold] = useState<number | null>(null)
  const line = useRef<HTMLDivElement>(null)
  const latest = useRef(onSeek)
  latest.current = onSeek
  useEffect(() => {
    const element = line.current
    if (!element || !isEnabled) return
    let isHeld = false
    const stop = watchKnob(element, {
      onStart: () => {
        isHeld = true
      },
      onMove(x) {
        const { left, width } = element.getBoundingClientRect()
        const share = Math.min(Math.max((x - left) / width, 0), 1)
        if (isHeld) hold(share)
        latest.current?.()
        void session.seekTo(Math.round(share * session.state.duration))
      },
      onEnd: () => {
        isHeld = false
        hold(null)
      },
    })
    return () => {
      stop()
      hold(null)
    }
  }, [session, isEnabled])
  const share = held ?? (duration > 0 ? Math.min(position / duration, 1) : 0)
  return (
    <div
      className={`${styles.slider} ${isEnabled ? styles.enabled : ''} ${held === null ? '' : styles.held} ${className}`}
    >
      <div
        ref={line}
        className={styles.line}
        role="slider"
        tabIndex={-1}
        aria-label="播放进度"
        aria-disabled={!isEnabled}
        aria-valuenow={Math.round(share * 100)}
      >
        <div className={styles.track}>
          <div className={styles.fill} style={{ transform: `scaleX(${share})` }} />
        </div>
        <div className={styles.knob} style={{ left: `${share * 100}%` }} />
      </div>
    </div>
  )
}
