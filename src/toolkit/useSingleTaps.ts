import { type RefObject, useLayoutEffect, useRef } from 'react'

/** How long after a motion a tap may still be the second one of a double tap. */
const afterMotion = 120
/** A screen that comes without a motion is as new to the finger. */
const leastTime = 400

const holds = new Set<symbol>()

/** Taps fall on nothing until the returned action is called. */
export function holdTaps(): () => void {
  const { dataset } = document.documentElement
  const hold = Symbol()
  holds.add(hold)
  dataset.held = ''
  return () => {
    holds.delete(hold)
    if (holds.size === 0) delete dataset.held
  }
}

/**
 * Something on the screen folds or unfolds, so that other things come to lie under the finger. The second tap of a
 * double tap was not meant for them.
 */
export function skipEcho(): void {
  setTimeout(holdTaps(), leastTime)
}

/**
 * One tap is one step: while screens change places, taps fall on none of them, or the echo of the one that opened a
 * screen would land on it. Scrolling, the keyboard and the system's back button go on working.
 */
export function useSingleTaps(
  view: RefObject<HTMLElement | null>,
  { top, isMoving }: { top: unknown; isMoving: boolean },
): void {
  const end = useRef(0)
  const current = useRef(top)

  useLayoutEffect(() => {
    current.current = top
    end.current = performance.now() + leastTime
  }, [top])

  useLayoutEffect(() => {
    const { current: element } = view
    if (!element) return
    element.dataset.moving = ''
    if (isMoving) {
      return () => {
        end.current = Math.max(end.current, performance.now() + afterMotion)
      }
    }
    const timer = setTimeout(() => delete element.dataset.moving, end.current - performance.now())
    return () => clearTimeout(timer)
  }, [view, top, isMoving])

  useLayoutEffect(() => {
    const { current: element } = view
    if (!element) return
    let isEcho = false
    let touched = current.current
    const down = () => {
      isEcho = holds.size > 0 || element.dataset.moving !== undefined
      touched = current.current
    }
    // Clicks of a keyboard or a screen reader have no finger before them.
    const click = (event: MouseEvent) => {
      if (event.detail === 0) return
      // A finger that rests until a dialog opens, and then leaves, has chosen nothing in it.
      if (!isEcho && touched === current.current) return
      event.stopPropagation()
      event.preventDefault()
    }
    element.addEventListener('pointerdown', down, true)
    // While a thumb that has slipped rests on the screen, browsers tell of others by touches alone.
    element.addEventListener('touchstart', down, { capture: true, passive: true })
    element.addEventListener('click', click, true)
    return () => {
      element.removeEventListener('pointerdown', down, true)
      element.removeEventListener('touchstart', down, true)
      element.removeEventListener('click', click, true)
    }
  }, [view])
}
