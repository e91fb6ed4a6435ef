import { hasLongPress } from './useLongPress.ts'

/** So far, in pixels, a finger may stray in a tap. */
const reach = 10
/** What rests longer, in ms, may be a long press for a web view, which then makes no click of it. */
const shortTap = 400
/** What rests longer than this one holds the phone. */
const slowTap = 1000
/** So long, in ms, a web view gets for a click of its own. */
const patience = 50

interface Finger {
  start: TouchEvent
  x: number
  y: number
  /** No other finger has been on the screen with it. */
  isAlone: boolean
  /** It scrolls or zooms, or is there while another one does. */
  isGesture: boolean
}

/**
 * Web views make a click only of a short tap with a finger that is alone on the screen. Children press slowly, hold a
 * tablet with a thumb on its edge and tap with both hands: each of these taps counts, as it does in native apps.
 */
export function clickForEveryTap(page: Window): void {
  const fingers = new Map<number, Finger>()
  let waiting: ReturnType<typeof setTimeout> | undefined
  /** When a click was last made here, until another finger comes down. */
  let clicked = Number.NEGATIVE_INFINITY

  const listen = (type: string, action: (event: TouchEvent) => void) =>
    page.addEventListener(type, event => action(event as TouchEvent), { capture: true, passive: true })

  listen('touchstart', event => {
    clicked = Number.NEGATIVE_INFINITY
    const isAlone = event.touches.length === 1
    // Nobody hears the end of a touch whose view was taken away.
    if (isAlone) fingers.clear()
    for (const finger of fingers.values()) finger.isAlone = false
    for (const { identifier, clientX: x, clientY: y } of event.changedTouches)
      fingers.set(identifier, { start: event, x, y, isAlone, isGesture: false })
  })

  listen('touchmove', ({ changedTouches }) => {
    for (const { identifier, clientX: x, clientY: y } of changedTouches) {
      const moved = fingers.get(identifier)
      if (!moved || Math.hypot(x - moved.x, y - moved.y) <= reach) continue
      Object.assign(moved, { x, y })
      for (const finger of fingers.values()) finger.isGesture = true
    }
  })

  const click = ({ target }: TouchEvent, { clientX, clientY }: Touch) => {
    if (!(target instanceof Element) || !target.isConnected || target.closest(':disabled')) return
    clicked = performance.now()
    target.closest<HTMLElement>('input, textarea')?.focus()
    const place = { clientX, clientY, detail: 1, view: page }
    target.dispatchEvent(new MouseEvent('click', { ...place, bubbles: true, cancelable: true }))
  }
  listen('touchend', event => {
    for (const touch of event.changedTouches) {
      const finger = fingers.get(touch.identifier)
      fingers.delete(touch.identifier)
      if (!finger || finger.isGesture) continue
      const { start, isAlone } = finger
      const time = event.timeStamp - start.timeStamp
      const isSlow = time > shortTap
      if ((isAlone && !isSlow) || time > slowTap || (isSlow && hasLongPress(start.target))) continue
      waiting = setTimeout(
        () => {
          // What is under the finger may have taken the touch for itself.
          if (!start.defaultPrevented && !event.defaultPrevented) click(start, touch)
        },
        isAlone ? patience : 0,
      )
    }
  })
  listen('touchcancel', () => fingers.clear())

  page.addEventListener(
    'click',
    event => {
      if (!event.isTrusted) return
      clearTimeout(waiting)
      if (event.timeStamp - clicked > shortTap) return
      // It comes late, for a tap that has had its click.
      event.stopImmediatePropagation()
      event.preventDefault()
    },
    true,
  )
}
