import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import type { Navigator, NavigatorObserver } from '@/toolkit/Navigator.ts'
import type { Route } from '@/toolkit/Route.ts'

const loggedId = () => UserContext.shared.userData?.id ?? null

/** By route, the pupil for whom it was opened. Null until somebody logs in over it. */
const owners = new WeakMap<Route, string | null>()

/** Screens, dialogs and sheets belong to the pupil for whom they were opened, and close when another one logs in. */
export const PupilRoutes = {
  observer: {
    didPush(route, previous) {
      // The first screen is there for whoever is logged in. A dialog about an ended session is its pupil's.
      if (previous) owners.set(route, loggedId() ?? owners.get(previous) ?? null)
    },
  } satisfies NavigatorObserver,

  /** For a screen on which pupils change places. */
  release(route: Route): void {
    owners.delete(route)
  },

  /** Whether somebody else is logged in now, in whose name nothing of the screen may be sent. */
  isOfFormerPupil(route: Route): boolean {
    const owner = owners.get(route) ?? null
    const logged = loggedId()
    return owner !== null && logged !== null && owner !== logged
  },

  /** Whether its pupil is logged out, and nobody else in. */
  isWaiting(route: Route): boolean {
    return loggedId() === null && (owners.get(route) ?? null) !== null
  },

  /** Closes what belongs to former pupils. Who only logs in again finds everything as it was. */
  watch(navigator: Navigator): { unsubscribe(): void } {
    return UserContext.shared.onUserDataChanged.subscribe(() => {
      for (const route of navigator.routes) {
        if (owners.get(route) === null) owners.set(route, loggedId())
        if (PupilRoutes.isOfFormerPupil(route)) navigator.removeRoute(route)
      }
    })
  },
}
