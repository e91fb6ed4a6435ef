import type { ReactNode } from 'react'
import { useEffect, useRef } from 'react'
import { playPicture } from './playPicture.ts'
import styles from './VLImageAnimation.module.css'

interface VLImageAnimationOptions {
  /** Lies below the picture, also while that loads. */
  backgroundWidget?: ReactNode
  /** Another key plays it again. */
  key?: string | number
  /** Runs at the last frame, which stays. */
  loopEndCallback?: () => void
}

interface Size {
  width: number
  height: number
}

/** A moving picture that plays once. */
export class VLImageAnimation {
  /** The size is in logical pixels, the time of a frame in milliseconds. */
  static gif(
    path: string,
    size: Size,
    frameTime: number,
    { backgroundWidget, key, loopEndCallback }: VLImageAnimationOptions = {},
  ): ReactNode {
    return (
      <Animation key={key} path={path} size={size} frameTime={frameTime} onEnd={loopEndCallback}>
        {backgroundWidget}
      </Animation>
    )
  }
}

interface AnimationProps {
  path: string
  size: Size
  frameTime: number
  onEnd: (() => void) | undefined
  children: ReactNode
}

function Animation({ path, size, frameTime, onEnd, children }: AnimationProps) {
  const stage = useRef<HTMLDivElement>(null)
  const end = useRef(onEnd)
  end.current = onEnd
  useEffect(() => {
    if (!stage.current) return
    const leaving = new AbortController()
    const { signal } = leaving
    playPicture(stage.current, path, frameTime, signal)
      // What cannot be shown has ended too: the screen must not go on celebrating.
      .catch(() => {})
      .then(() => {
        if (!signal.aborted) end.current?.()
      })
    return () => leaving.abort()
  }, [path, frameTime])
  return (
    <div className={styles.frame} style={size}>
      {children}
      <div ref={stage} className={styles.stage} />
    </div>
  )
}
