import { SpeedTrace } from './SpeedTrace.ts'
import { watchFinger } from './watchFinger.ts'

export interface SheetDragHandlers {
  /** Whether the sheet follows a finger that goes down, or else up. What it leaves scrolls the content. */
  canDrag(down: boolean): boolean
  /** How far the finger has gone since it was taken, above 0 downwards, in pixels. */
  onDrag(way: number): void
  /** The speed in pixels a millisecond. */
  onRelease(speed: number): void
}

const slop = 4

/** Whether the finger is on content that can still be scrolled back. */
const isScrolled = (element: Element | null, sheet: Element): boolean =>
  element !== null && element !== sheet && (element.scrollTop > 0 || isScrolled(element.parentElement, sheet))

/** Up and down drags of a sheet, by its handle as by its content. */
export function watchSheetDrag(sheet: HTMLElement, handlers: SheetDragHandlers): () => void {
  const listening = new AbortController()
  const trace = new SpeedTrace()
  let start: { x: number; y: number; target: Element | null } | null = null
  let from: number | null = null

  const press = (x: number, y: number, target: EventTarget | null) => {
    start = { x, y, target: target instanceof Element ? target : null }
    from = null
    trace.clear()
  }
  const move = (x: number, y: number): boolean => {
    if (!start) return false
    if (from === null) {
      const across = Math.abs(x - start.x)
      const along = y - start.y
      if (Math.max(across, Math.abs(along)) < slop) return false
      const down = along > 0
      const isFree = across < Math.abs(along) && !(down && isScrolled(start.target, sheet))
      if (!isFree || !handlers.canDrag(down)) {
        start = null
        return false
      }
      from = y
    }
    trace.add(y, performance.now())
    handlers.onDrag(y - from)
    return true
  }
  const release = (lifted: boolean) => {
    if (from !== null) handlers.onRelease(lifted ? trace.speedAt(performance.now()) : 0)
    start = null
    from = null
  }
  watchFinger(sheet, { press, move, release }, listening.signal)(true)
  return () => listening.abort()
}
