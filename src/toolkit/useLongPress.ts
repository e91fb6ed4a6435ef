import { type MouseEvent, type PointerEvent, useEffect, useRef } from 'react'

/** In ms. */
export const longTime = 500
/** A finger that moves further, in pixels, scrolls. */
const reach = 10

/** For a button with a second meaning: what it calls after a long press, which then is no tap. */
export function useLongPress(onLongPress: () => void) {
  const press = useRef<{ x: number; y: number; timer: ReturnType<typeof setTimeout> } | null>(null)
  const wasLong = useRef(false)
  const end = () => {
    clearTimeout(press.current?.timer)
    press.current = null
  }
  useEffect(() => end, [])
  return {
    'data-long-press': '',
    onPointerDown: ({ clientX: x, clientY: y }: PointerEvent) => {
      end()
      wasLong.current = false
      const timer = setTimeout(() => {
        wasLong.current = true
        onLongPress()
      }, longTime)
      press.current = { x, y, timer }
    },
    onPointerMove: ({ clientX, clientY }: PointerEvent) => {
      const { x = clientX, y = clientY } = press.current ?? {}
      if (Math.hypot(clientX - x, clientY - y) > reach) end()
    },
    onPointerUp: end,
    onPointerLeave: end,
    onPointerCancel: end,
    onClickCapture: (event: MouseEvent) => {
      if (wasLong.current) event.stopPropagation()
      wasLong.current = false
    },
    // The menu of the system would cover what the press opens.
    onContextMenu: (event: MouseEvent) => event.preventDefault(),
  }
}
