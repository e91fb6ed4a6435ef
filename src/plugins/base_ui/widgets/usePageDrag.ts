import { type RefObject, useEffect } from 'react'
import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import { BackSwipe } from '@/plugins/base_kit/base/widgets/BackSwipe.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { SpeedTrace } from '@/toolkit/SpeedTrace.ts'

export interface DragHandlers {
  /** Answers whether the drag may move anything. A tap is no drag, and stops nothing that moves. */
  onStart(): boolean
  /** The way from where the finger came down, in widths of the element. */
  onMove(way: number): void
  /** The speed in widths a millisecond. */
  onEnd(speed: number): void
}

const slop = 8
/** Where the back swipe begins that takes a screen away, in logical pixels. */
const edgeWidth = 20

/** Whether the finger is on something inside the area that scrolls sideways itself. */
function isOnScroller(target: EventTarget | null, area: HTMLElement): boolean {
  if (!(target instanceof Element) || target === area) return false
  if (target.scrollWidth <= target.clientWidth) return isOnScroller(target.parentElement, area)
  const { overflowX, touchAction } = getComputedStyle(target)
  const isScroller = overflowX !== 'visible' && touchAction.includes('pan-x')
  return isScroller || isOnScroller(target.parentElement, area)
}

/** Sideways drags of one finger. Up and down stays with the browser, which scrolls the content of the page. */
export function usePageDrag(
  element: RefObject<HTMLElement | null>,
  { navigator, route }: BuildContext,
  handlers: DragHandlers,
): void {
  useEffect(() => {
    const area = element.current
    if (!area) return
    const listening = new AbortController()
    const { signal } = listening
    let finger: number | null = null
    let down = { x: 0, y: 0 }
    let dragging = false
    /** Also for a drag that is refused. */
    let sideways = false
    const trace = new SpeedTrace()
    /** In widths. None while the host leaves the module no room: a division by 0 would lead to a page that is not there. */
    const inWidths = (length: number) => (area.clientWidth > 0 ? length / area.clientWidth : 0)

    const isBackSwipe = (x: number) =>
      DeviceSystem.isIOS && navigator.canPop && x < (route?.hasGuard ? BackSwipe.startsBefore : edgeWidth)

    area.addEventListener(
      'pointerdown',
      ({ isPrimary, button, pointerId, clientX, clientY, target }) => {
        // A thumb that holds the tablet leaves the page to the next finger, one that drags it does not.
        if (!isPrimary && finger !== null && dragging) return
        sideways = false
        if (button !== 0 || isBackSwipe(clientX) || isOnScroller(target, area)) return
        finger = pointerId
        down = { x: clientX, y: clientY }
        dragging = false
        trace.clear()
      },
      { signal },
    )
    area.addEventListener(
      'pointermove',
      event => {
        if (event.pointerId !== finger) return
        const x = event.clientX - down.x
        const y = event.clientY - down.y
        if (!dragging) {
          if (Math.max(Math.abs(x), Math.abs(y)) < slop) return
          sideways = Math.abs(x) > Math.abs(y)
          dragging = sideways && handlers.onStart()
          if (!dragging) {
            finger = null
            return
          }
          area.setPointerCapture(event.pointerId)
        }
        // A pager around this one leaves the finger to it.
        event.stopPropagation()
        trace.add(event.clientX, event.timeStamp)
        handlers.onMove(inWidths(x))
      },
      { signal },
    )
    // Without this the browser takes the end of a swipe for a throw, and swallows the tap that follows.
    area.addEventListener(
      'touchmove',
      event => {
        if (sideways && event.cancelable) event.preventDefault()
      },
      { signal, passive: false },
    )
    const up = (event: PointerEvent) => {
      if (event.pointerId !== finger) return
      finger = null
      if (dragging) handlers.onEnd(inWidths(trace.speedAt(event.timeStamp)))
    }
    area.addEventListener('pointerup', up, { signal })
    area.addEventListener('pointercancel', up, { signal })
    return () => listening.abort()
  }, [element, navigator, route, handlers])
}
