import { whenTouchIsLost } from './whenTouchIsLost.ts'

export interface FingerHandlers {
  press(x: number, y: number, target: EventTarget | null): void
  /** Answers whether the finger is taken from the browser, which then does not scroll. */
  move(x: number, y: number): boolean
  /** False when the system, or a second finger, has taken the first one away. */
  release(lifted: boolean): void
}

/** A finger, or a pressed mouse. Answers how to say whether a move may take it, which holds up the scrolling. */
export function watchFinger(
  box: HTMLElement,
  { press, move, release }: FingerHandlers,
  signal: AbortSignal,
): (mayTake: boolean) => void {
  const passive = { signal, passive: true }
  const onTouchMove = (event: TouchEvent) => {
    const [touch] = event.touches
    if (touch && move(touch.clientX, touch.clientY) && event.cancelable) event.preventDefault()
  }
  box.addEventListener(
    'touchstart',
    event => {
      const [touch, second] = event.touches
      if (second) release(false)
      else if (touch) press(touch.clientX, touch.clientY, event.target)
      whenTouchIsLost(event, ({ type }) => release(type === 'touchend'), signal)
    },
    passive,
  )
  box.addEventListener('touchend', () => release(true), passive)
  box.addEventListener('touchcancel', () => release(false), passive)

  const withMouse = (action: (event: PointerEvent) => void) => (event: PointerEvent) => {
    if (event.pointerType === 'mouse') action(event)
  }
  box.addEventListener(
    'pointerdown',
    withMouse(({ button, clientX, clientY, target }) => {
      if (button === 0) press(clientX, clientY, target)
    }),
    passive,
  )
  box.addEventListener(
    'pointermove',
    withMouse(({ buttons, pointerId, clientX, clientY }) => {
      if (buttons === 0) release(false)
      // The row below the mouse so hears no click at the end of the way.
      else if (move(clientX, clientY)) box.setPointerCapture(pointerId)
    }),
    passive,
  )
  box.addEventListener(
    'pointerup',
    withMouse(() => release(true)),
    passive,
  )
  return mayTake => {
    box.removeEventListener('touchmove', onTouchMove)
    box.addEventListener('touchmove', onTouchMove, { passive: !mayTake, signal })
  }
}
