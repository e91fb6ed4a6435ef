import { focusedField } from './focusedField.ts'
import { whenTouchIsLost } from './whenTouchIsLost.ts'

/** So far, in pixels, a finger may stray in a tap. */
const reach = 10
/** What rests longer, in ms, may be a long press for a web view, which then makes no click of it. */
const shortTap = 400
/** What rests longer than this, in ms, holds the phone. */
const slowTap = 1000
/** So long, in ms, a web view gets for a click of its own. */
const patience = 50
/** What has scrolled so shortly before, in ms, still rolls. */
const rolling = 100

/** While screens change places, or a tap already leads to another one. */
const movingScreens = '[data-held], [data-moving]'

interface Finger {
  target: Element
  /** What the target is in. It stays when its picture moves, or makes way for another one. */
  button: Element
  start: TouchEvent
  x: number
  y: number
  /** No other finger has been on the screen with it. */
  isAlone: boolean
  /** It scrolls, zooms or stops what moves, or is there while another one does. */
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
  let clicked = { x: 0, y: 0, time: Number.NEGATIVE_INFINITY }
  let scrolled = { box: null as EventTarget | null, time: 0 }

  const listen = <Heard extends Event>(type: string, action: (event: Heard) => void) =>
    page.addEventListener(type, event => action(event as Heard), { capture: true, passive: true })

  listen('scroll', ({ target, timeStamp }) => {
    scrolled = { box: target, time: timeStamp }
  })
  /** A finger that lands on what still moves stops it, and taps on nothing. */
  const isMoving = (target: Element, time: number) =>
    target.closest(movingScreens) !== null ||
    (time - scrolled.time < rolling && scrolled.box instanceof Node && scrolled.box.contains(target))

  listen<TouchEvent>('touchstart', event => {
    clicked.time = Number.NEGATIVE_INFINITY
    const isAlone = event.touches.length < 2
    // The system may have taken a finger away without a word.
    if (isAlone) fingers.clear()
    for (const finger of fingers.values()) finger.isAlone = false
    for (const { identifier, target, clientX: x, clientY: y } of event.changedTouches) {
      if (!(target instanceof Element)) continue
      const isGesture = isMoving(target, event.timeStamp)
      const button = target.closest('button, label, [role="button"]') ?? target
      fingers.set(identifier, { target, button, start: event, x, y, isAlone, isGesture })
    }
    whenTouchIsLost(event, lost => (lost.type === 'touchend' ? lift(lost) : fingers.clear()))
  })

  listen<TouchEvent>('touchmove', ({ changedTouches }) => {
    for (const { identifier, clientX: x, clientY: y } of changedTouches) {
      const moved = fingers.get(identifier)
      if (!moved || Math.hypot(x - moved.x, y - moved.y) <= reach) continue
      Object.assign(moved, { x, y })
      for (const finger of fingers.values()) finger.isGesture = true
    }
  })

  const click = ({ target: touched, button, x: clientX, y: clientY }: Finger) => {
    const target = touched.isConnected ? touched : button
    // Meanwhile a dialog may have come to lie there.
    const under = document.elementFromPoint(clientX, clientY)
    // Browsers take a touch just beside a button for one on it, and a pressed button may shrink.
    const isBeside = under?.contains(button) && getComputedStyle(button).pointerEvents !== 'none'
    if (!button.contains(under) && !isBeside) return
    // Of two thumbs that tap at once, the first may have led to another screen.
    if (target.closest(`:disabled, [data-long-press], ${movingScreens}`)) return
    clicked = { x: clientX, y: clientY, time: performance.now() }
    const tell = (type: string) =>
      target.dispatchEvent(
        new MouseEvent(type, { clientX, clientY, detail: 1, view: page, bubbles: true, cancelable: true }),
      )
    if (tell('mousedown')) {
      const field = target.closest<HTMLElement>('input, textarea')
      if (field) field.focus()
      else focusedField()?.blur()
    }
    tell('mouseup')
    tell('click')
  }
  const lift = (event: TouchEvent) => {
    // The web view's next click is that of this tap, not of the one before.
    waiting = undefined
    for (const { identifier } of event.changedTouches) {
      const finger = fingers.get(identifier)
      fingers.delete(identifier)
      if (!finger || finger.isGesture) continue
      const { target, start, isAlone } = finger
      const time = event.timeStamp - start.timeStamp
      if ((isAlone && time <= shortTap) || time > slowTap) continue
      // There a long press selects.
      if (isAlone && target.closest('textarea, input:not([type])')) continue
      // One that was there long before, and stays, holds the phone.
      for (const other of fingers.values()) {
        const rest = event.timeStamp - other.start.timeStamp
        if (rest > Math.max(time, shortTap)) other.isGesture = true
      }
      waiting = setTimeout(
        () => {
          // What is under the finger may have taken the touch for itself.
          if (!start.defaultPrevented && !event.defaultPrevented) click(finger)
        },
        isAlone ? patience : 0,
      )
    }
  }
  listen('touchend', lift)
  listen('touchcancel', () => fingers.clear())

  page.addEventListener(
    'click',
    event => {
      // A label passes its click on to its field, and a keyboard makes clicks without any finger.
      if (!event.isTrusted || event.detail === 0) return
      clearTimeout(waiting)
      const way = Math.hypot(event.clientX - clicked.x, event.clientY - clicked.y)
      if (event.timeStamp - clicked.time > shortTap || way > 3 * reach) return
      // It comes late, for a tap that has had its click.
      event.stopImmediatePropagation()
      event.preventDefault()
    },
    true,
  )
}
