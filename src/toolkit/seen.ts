import type { BuildContext } from './BuildContext.ts'
import { PageRoute, type Route } from './Route.ts'

const isGone = ({ route }: BuildContext) => route?.isActive === false

const hides = (route: Route) => route instanceof PageRoute && !route.isPart

/** Whether neither another screen nor another tab hides the view. Sheets and dialogs leave it in view. */
export function isSeen({ navigator, route, tab }: BuildContext): boolean {
  if (tab?.isSeen === false) return false
  if (!route) return true
  const { routes } = navigator
  const place = routes.indexOf(route)
  return place >= 0 && !routes.slice(place + 1).some(hides)
}

/** Resolves after the next change of screens or tabs, once whoever is told of it has done their part. */
function nextChange({ navigator, tab }: BuildContext): Promise<void> {
  return new Promise(resolve => {
    const onChange = () => {
      for (const stop of stops) stop?.()
      setTimeout(resolve)
    }
    const stops = [navigator.subscribe(onChange), tab?.subscribe(onChange)]
  })
}

/** Resolves with true as soon as the view is seen, or with false when its screen has gone. */
export async function whenSeen(context: BuildContext): Promise<boolean> {
  while (!isGone(context) && !isSeen(context)) await nextChange(context)
  return !isGone(context)
}

/**
 * Resolves once no sheet, dialog or other screen lies over this one or still moves out, or when it has been left. What
 * the pupil has chosen there comes first: it may open the next dialog, or be the way out.
 */
export async function whenUncovered(context: BuildContext): Promise<void> {
  const { navigator, route } = context
  while (route?.isActive && navigator.snapshot.at(-1)?.route !== route) await nextChange(context)
}
