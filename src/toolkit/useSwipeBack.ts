import { type RefObject, useEffect } from 'react'
import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import { contentOf } from './motion.ts'
import type { Navigator } from './Navigator.ts'
import { PageRoute, type Route } from './Route.ts'
import { whenTouchIsLost } from './whenTouchIsLost.ts'

const edgeWidth = 20
/** So far a finger may stray before it shows where it goes. */
const slop = 4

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
    /** A finger that began at the edge. Whether it means the page shows in its first direction. */
    let start: { x: number; y: number; time: number; pulls: ReturnType<typeof take> | null } | null = null
    /** Puts the two pages at rest. The one below is no longer found by the time that this one has left. */
    let reset: (() => void) | null = null

    const take = () => {
      const views = { own: contentOf(route), below: contentOf(navigator.pageBelow(route)) }
      views.below?.style.setProperty('visibility', 'visible')
      reset = () => {
        for (const view of [views.own, views.below]) {
          view?.style.removeProperty('transform')
          view?.style.removeProperty('transition')
        }
        views.below?.style.removeProperty('visibility')
        reset = null
      }
      return views
    }
    const place = (x: number, duration: number) => {
      const width = layer.clientWidth || 1
      for (const [view, shift] of [
        [start?.pulls?.own, x],
        [start?.pulls?.below, (x / width - 1) * 0.3 * width],
      ] as const) {
        if (!view) continue
        view.style.transition = duration ? `transform ${duration}ms ease-out` : 'none'
        view.style.transform = `translateX(${shift}px)`
      }
    }

    layer.addEventListener(
      'touchstart',
      event => {
        const [touch, second] = event.touches
        // A thumb at rest on the edge goes nowhere while others tap.
        if (second) end(event)
        if (second || !touch || route.hasGuard || !navigator.canPop) return
        // The page of the swipe before still comes to rest.
        if (reset) return
        if (touch.clientX - layer.getBoundingClientRect().left > edgeWidth) return
        start = { x: touch.clientX, y: touch.clientY, time: event.timeStamp, pulls: null }
        whenTouchIsLost(event, end, signal)
      },
      { signal, passive: true },
    )
    layer.addEventListener(
      'touchmove',
      event => {
        const touch = event.touches[0]
        if (!start || !touch) return
        const across = touch.clientX - start.x
        const along = Math.abs(touch.clientY - start.y)
        if (!start.pulls) {
          if (Math.max(Math.abs(across), along) < slop) return
          if (across <= along) {
            start = null
            return
          }
          start.pulls = take()
        }
        event.preventDefault()
        place(Math.max(0, across), 0)
      },
      { signal, passive: false },
    )
    const end = (event: TouchEvent) => {
      if (!start?.pulls) {
        start = null
        return
      }
      const moved = (event.changedTouches[0]?.clientX ?? start.x) - start.x
      const width = layer.clientWidth || 1
      const fast = moved / Math.max(1, event.timeStamp - start.time) > 0.5
      const leaves = event.type === 'touchend' && (moved > width / 2 || (fast && moved > 30))
      place(leaves ? width : 0, 200)
      start = null
      setTimeout(() => {
        if (leaves && route.isCurrent) navigator.popWithoutMotion()
        reset?.()
      }, 200)
    }
    layer.addEventListener('touchend', end, { signal })
    layer.addEventListener('touchcancel', end, { signal })
    return () => {
      listening.abort()
      if (start?.pulls) reset?.()
    }
  }, [element, navigator, route, active])
}
