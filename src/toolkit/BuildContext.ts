import { createContext, useContext } from 'react'
import type { Navigator } from './Navigator.ts'
import type { Route } from './Route.ts'
import type { TabSight } from './TabScope.tsx'

/** Where in the module a view stands: the navigator that shows it and the route that it belongs to. */
export interface BuildContext {
  readonly navigator: Navigator
  /** Null for what lies above all routes, such as an overlay. */
  readonly route: Route | null
  /** How much larger than designed the system wants texts; 1 when not given, as on every screen of the module. */
  readonly textScaleFactor?: number
  /** For what stands behind a tab. */
  readonly tab?: TabSight
}

const outside: BuildContext = {
  get navigator(): Navigator {
    throw new Error('This view is not inside a navigator')
  },
  route: null,
}

export const ScopeContext = createContext<BuildContext>(outside)

export const useBuildContext = () => useContext(ScopeContext)
