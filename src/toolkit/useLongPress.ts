import { type MouseEvent, type PointerEvent, useEffect, useRef } from 'react'

/** In ms. */
const longTime = 500
/** A finger that moves further, in pixels, scrolls. */
const reach = 10

/**
 * For a button with a second meaning: what it calls after a long press, which then is no tap. Where that gives false,
 * there was nothing to do, and the press is a slow tap.
 */
export function useLongPress(onLongPress: () => unknown) {
  const press = useRef<{ x: number; y: number; timer: ReturnType<typeof setTimeout> } | null>(null)
  const end = () => {
    clearTimeout(press.current?.timer)
    press.current = null
  }
  useEffect(() => end, [])
  return {
    onPointerDown: ({ clientX: x, clientY: y, currentTarget }: PointerEvent<HTMLElement>) => {
      const { dataset } = currentTarget
      end()
      delete dataset.longPress
      const timer = setTimeout(async () => {
        // Another finger may have opened a screen.
        if (currentTarget.closest('[inert]')) return
        dataset.longPress = ''
        if ((await onLongPress()) === false) delete dataset.longPress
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
    onClickCapture: (event: MouseEvent<HTMLElement>) => {
      const { dataset } = event.currentTarget
      if (dataset.longPress !== undefined) event.stopPropagation()
      delete dataset.longPress
    },
    // The menu of the system would cover what the press opens.
    onContextMenu: (event: MouseEvent) => event.preventDefault(),
  }
}
