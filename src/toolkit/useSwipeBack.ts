import { type RefObject, useEffect } from 'react'
import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import type { Navigator } from './Navigator.ts'
import { PageRoute, type Route } from './Route.ts'

const edgeWidth = 20
const content = (route: Route | null) =>
  route?.element?.querySelector<HTMLElement>(':scope > [data-route-content]') ?? null

/** The back swipe of iOS: from the left edge, the page follows the finger and leaves or falls back. */
export function useSwipeBack(
  element: RefObject<HTMLElement | null>,
  navigator: Navigator,
  route: Route,
  active: boolean,
): void {
  useEffect(() => {
    const layer = element.current
    const allowed = DeviceSystem.isIOS && route instanceof PageRoute && route.motion !== 'sheet'
    if (!active || !layer || !allowed) return

    const listening = new AbortController()
    const { signal } = listening
    let startX: number | null = null
    let startTime = 0
    let uncover = () => {}

    const place = (x: number, duration: number) => {
      const width = layer.clientWidth || 1
      const below = content(navigator.pageBelow(route))
      const own = content(route)
      for (const [view, shift] of [
        [own, x],
        [below, (x / width - 1) * 0.3 * width],
      ] as const) {
        if (!view) continue
        view.style.transition = duration ? `transform ${duration}ms ease-out` : 'none'
        view.style.transform = `translateX(${shift}px)`
      }
    }
    const reset = () => {
      for (const view of [content(route), content(navigator.pageBelow(route))]) {
        view?.style.removeProperty('transform')
        view?.style.removeProperty('transition')
      }
      uncover()
    }

    layer.addEventListener(
      'touchstart',
      event => {
        const touch = event.touches[0]
        if (event.touches.length !== 1 || !touch || route.hasGuard || !navigator.canPop) return
        if (touch.clientX - layer.getBoundingClientRect().left > edgeWidth) return
        startX = touch.clientX
        startTime = event.timeStamp
        const below = navigator.pageBelow(route)?.element
        below?.style.setProperty('visibility', 'visible')
        uncover = () => below?.style.removeProperty('visibility')
      },
      { signal, passive: true },
    )
    layer.addEventListener(
      'touchmove',
      event => {
        const touch = event.touches[0]
        if (startX === null || !touch) return
        event.preventDefault()
        place(Math.max(0, touch.clientX - startX), 0)
      },
      { signal, passive: false },
    )
    const end = (event: TouchEvent) => {
      if (startX === null) return
      const moved = (event.changedTouches[0]?.clientX ?? startX) - startX
      const width = layer.clientWidth || 1
      const fast = moved / Math.max(1, event.timeStamp - startTime) > 0.5
      const leaves = event.type === 'touchend' && (moved > width / 2 || (fast && moved > 30))
      startX = null
      place(leaves ? width : 0, 200)
      setTimeout(() => {
        if (leaves && route.isCurrent) navigator.popWithoutMotion()
        reset()
      }, 200)
    }
    layer.addEventListener('touchend', end, { signal })
    layer.addEventListener('touchcancel', end, { signal })
    return () => {
      listening.abort()
      if (startX !== null) reset()
    }
  }, [element, navigator, route, active])
}
