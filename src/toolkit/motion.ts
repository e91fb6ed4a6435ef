import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import type { Route } from './Route.ts'

type Frames = Keyframe[]

interface Motion {
  /** How the route itself comes in; it leaves the same way back. */
  own: Frames
  /** How the page below moves aside. */
  below: Frames | null
  duration: number
}

const slide = 'cubic-bezier(0.2, 0.8, 0.2, 1)'

function motionOf(route: Route): Motion {
  if (route.motion === 'dialog') {
    return {
      own: [
        { opacity: 0, transform: 'scale(0.94)' },
        { opacity: 1, transform: 'none' },
      ],
      below: null,
      duration: 180,
    }
  }
  if (route.motion === 'sheet') {
    return { own: [{ transform: 'translateY(100%)' }, { transform: 'none' }], below: null, duration: 280 }
  }
  if (DeviceSystem.isIOS) {
    return {
      own: [{ transform: 'translateX(100%)' }, { transform: 'none' }],
      below: [{ transform: 'none' }, { transform: 'translateX(-30%)' }],
      duration: 380,
    }
  }
  return {
    own: [
      { opacity: 0, transform: 'translateX(18%)' },
      { opacity: 1, transform: 'none' },
    ],
    below: [{ transform: 'none' }, { transform: 'translateX(-6%)' }],
    duration: 260,
  }
}

const still = () => window.matchMedia?.('(prefers-reduced-motion: reduce)').matches ?? false

async function play(element: HTMLElement | null, frames: Frames | null, duration: number, leaving: boolean) {
  if (!element || !frames || typeof element.animate !== 'function') return
  const animation = element.animate(frames, {
    duration,
    easing: slide,
    direction: leaving ? 'reverse' : 'normal',
    fill: 'both',
  })
  await new Promise(resolve => {
    animation.onfinish = resolve
    animation.oncancel = resolve
    // Without a frame to paint (a web view in the background) an animation may never end by itself.
    setTimeout(resolve, duration + 200)
  })
  return () => animation.cancel()
}

/** What moves of a route. */
export const contentOf = (route: Route | null): HTMLElement | null =>
  route?.element?.querySelector<HTMLElement>(':scope > [data-route-content]') ?? null

/**
 * Moves a route in, or out when it is leaving, and the page below with it.
 * Only transforms and opacity change, so the phone's compositor does the work.
 * Answers what puts both elements back to rest, to be run once the route has settled.
 */
export async function moveRoute(route: Route, below: Route | null, leaving: boolean): Promise<() => void> {
  if (route.motion === 'none' || still()) return () => {}
  const { own, below: aside, duration } = motionOf(route)
  const barrier = route.element?.querySelector<HTMLElement>(':scope > [data-route-barrier]') ?? null
  const rest = await Promise.all([
    play(contentOf(route), own, duration, leaving),
    play(barrier, [{ opacity: 0 }, { opacity: 1 }], duration, leaving),
    play(contentOf(below), aside, duration, leaving),
  ])
  return () => {
    for (const cancel of rest) cancel?.()
  }
}
