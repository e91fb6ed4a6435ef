import { type MouseEvent, type PointerEvent, type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import styles from './FloatingView.module.css'

interface FloatingViewProps {
  /** The least distance from the edges of the space around it, in design lengths. */
  margin: { side: number; top: number; bottom: number }
  children: ReactNode
}

interface Point {
  x: number
  y: number
}

/** A finger that moves less than this taps. */
const slop = 6
const design = (length: number) => `${length / 16}rem`
const clamp = (value: number, least: number) => Math.min(0, Math.max(Math.min(0, least), value))

/**
 * A small view over its surroundings. It starts at the bottom right, follows the finger and comes to rest at a
 * side. Its place is counted from where it starts.
 */
export function FloatingView({ margin, children }: FloatingViewProps) {
  const area = useRef<HTMLDivElement>(null)
  const view = useRef<HTMLDivElement>(null)
  /** The finger, and where it would have to be for the view to lie at its start. */
  const grip = useRef<(Point & { finger: number }) | null>(null)
  const [place, setPlace] = useState<Point>({ x: 0, y: 0 })
  const [isDragged, setDragged] = useState(false)
  /** Also true for the click that some browsers send at the end of a drag. */
  const isHeld = useRef(false)

  /** The farthest place, at the top left. */
  const end = (): Point => ({
    x: (view.current?.offsetWidth ?? 0) - (area.current?.clientWidth ?? 0),
    y: (view.current?.offsetHeight ?? 0) - (area.current?.clientHeight ?? 0),
  })
  /** Where the pupil has put it. A screen that turns and turns back finds it there again. */
  const chosen = useRef({ isLeft: false, y: 0 })
  const rest = () => {
    const { isLeft, y } = chosen.current
    setPlace({ x: isLeft ? end().x : 0, y: clamp(y, end().y) })
  }

  // The screen may turn, or a bar may take some of its height.
  useLayoutEffect(() => {
    const { current } = area
    if (!current) return
    const observer = new ResizeObserver(rest)
    observer.observe(current)
    return () => observer.disconnect()
  }, [])

  // Without this the browser takes the end of a drag for a throw, and swallows the tap that follows.
  useLayoutEffect(() => {
    const { current } = view
    const keep = (event: TouchEvent) => {
      if (isHeld.current && event.cancelable) event.preventDefault()
    }
    current?.addEventListener('touchmove', keep, { passive: false })
    return () => current?.removeEventListener('touchmove', keep)
  }, [])

  const down = (event: PointerEvent) => {
    if (grip.current && !event.isPrimary) return
    grip.current = { finger: event.pointerId, x: event.clientX - place.x, y: event.clientY - place.y }
  }
  const move = (event: PointerEvent) => {
    if (grip.current?.finger !== event.pointerId) return
    const to = { x: event.clientX - grip.current.x, y: event.clientY - grip.current.y }
    if (!isDragged && Math.hypot(to.x - place.x, to.y - place.y) < slop) return
    if (!isDragged) view.current?.setPointerCapture(event.pointerId)
    isHeld.current = true
    setDragged(true)
    setPlace({ x: clamp(to.x, end().x), y: clamp(to.y, end().y) })
  }
  const up = (event: PointerEvent) => {
    if (grip.current?.finger !== event.pointerId) return
    grip.current = null
    if (!isDragged) return
    setDragged(false)
    chosen.current = { isLeft: place.x < end().x / 2, y: place.y }
    rest()
    setTimeout(() => {
      isHeld.current = false
    })
  }
  /** The end of a drag is no tap on what lies under the finger. */
  const click = (event: MouseEvent) => {
    if (isHeld.current) event.stopPropagation()
  }

  return (
    <div
      className={styles.area}
      style={{
        margin: `calc(var(--safe-top) + ${design(margin.top)}) ${design(margin.side)} ${design(margin.bottom)}`,
      }}
      ref={area}
    >
      <div
        ref={view}
        className={`${styles.view} ${isDragged ? styles.dragged : ''}`}
        style={{ transform: `translate(${place.x}px, ${place.y}px)` }}
        onPointerDown={down}
        onPointerMove={move}
        onPointerUp={up}
        onPointerCancel={up}
        onClickCapture={click}
      >
        <div className={styles.content}>{children}</div>
      </div>
    </div>
  )
}
