import { watchFinger } from './watchFinger.ts'

export interface EdgePullHandlers {
  /** Whether the finger may pull the content beyond its top, or else beyond its end. */
  canPull(atTop: boolean): boolean
  /** How far the finger has gone since the edge was reached: above 0 beyond the top, below 0 beyond the end. */
  onPull(way: number): void
  /** False when the system has taken the finger away. */
  onRelease(lifted: boolean): void
  /** True when the content has just come to its end while no finger held it. */
  onScroll(arrived: boolean): void
}

/** So far a finger or a mouse may stray without meaning it. */
const slop = 4

/**
 * Follows a finger, or a pressed mouse, that pulls scrolled content beyond its edges. All other scrolling stays
 * with the browser.
 */
export function watchEdgePull(box: HTMLElement, handlers: EdgePullHandlers): () => void {
  const listening = new AbortController()
  const { signal } = listening
  let start: { x: number; y: number } | null = null
  let vertical: boolean | null = null
  let lastY = 0
  let way = 0
  let lastTop = box.scrollTop

  const atTop = () => box.scrollTop <= 0
  const atEnd = () => box.scrollTop + box.clientHeight >= box.scrollHeight - 1

  const press = (x: number, y: number) => {
    start = { x, y }
    vertical = null
    lastY = y
    way = 0
  }
  /** Answers whether the content is being pulled. */
  const move = (x: number, y: number): boolean => {
    if (!start) return false
    if (vertical === null) {
      const across = Math.abs(x - start.x)
      const along = Math.abs(y - start.y)
      if (Math.max(across, along) < slop) return false
      vertical = along > across
    }
    if (!vertical) return false
    const step = y - lastY
    lastY = y
    if (way === 0) {
      const down = step > 0
      if (step === 0 || !(down ? atTop() : atEnd()) || !handlers.canPull(down)) return false
      way = step
    } else {
      // Back at the edge the content scrolls again.
      way = way > 0 ? Math.max(0, way + step) : Math.min(0, way + step)
    }
    handlers.onPull(way)
    return way !== 0
  }
  const release = (lifted: boolean) => {
    start = null
    if (way !== 0) handlers.onRelease(lifted)
    way = 0
  }

  const mayTake = watchFinger(box, { press, move, release }, signal)
  // Only at an edge does the browser have to ask before it scrolls, so in between nothing can hold it up.
  let asks: boolean | null = null
  const listen = () => {
    const edge = atTop() || atEnd()
    if (edge === asks) return
    asks = edge
    mayTake(edge)
  }
  listen()

  box.addEventListener(
    'scroll',
    () => {
      const { scrollTop } = box
      const arrived = !start && scrollTop > lastTop && atEnd()
      lastTop = scrollTop
      listen()
      handlers.onScroll(arrived)
    },
    { signal, passive: true },
  )
  return () => listening.abort()
}
