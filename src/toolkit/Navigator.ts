import { ChangeNotifier } from './ChangeNotifier.ts'
import { Overlay } from './Overlay.ts'
import type { Route } from './Route.ts'

export interface NavigatorObserver {
  didPush?(route: Route, previous: Route | null): void
  didPop?(route: Route, previous: Route | null): void
  didRemove?(route: Route, previous: Route | null): void
}

/**
 * "entering" and "leaving" while the motion runs. A route that is leaving or removed is no longer in the
 * stack; a removed one only stays in place until the screen above has moved in.
 */
export type RoutePhase = 'entering' | 'shown' | 'leaving' | 'removed'

export interface RouteEntry {
  readonly route: Route
  readonly phase: RoutePhase
}

const inStack = ({ phase }: RouteEntry) => phase === 'entering' || phase === 'shown'

/** The stack of screens, dialogs and sheets. `NavigatorView` draws it. */
export class Navigator extends ChangeNotifier {
  /** What is shown above all routes. */
  readonly overlay = new Overlay()
  private entries: readonly RouteEntry[] = []

  constructor(private readonly observers: readonly NavigatorObserver[] = []) {
    super()
  }

  get routes(): Route[] {
    return this.entries.filter(inStack).map(entry => entry.route)
  }

  get current(): Route | null {
    return this.routes.at(-1) ?? null
  }

  /** The topmost screen; dialogs and sheets leave it in view. */
  get currentPage(): Route | null {
    return this.routes.findLast(route => route.opaque) ?? null
  }

  get canPop(): boolean {
    return this.routes.length > 1
  }

  /** Shows a route on top. The result is the one with which it is popped, null when it has none. */
  push<T>(route: Route<T>): Promise<T | null> {
    const previous = this.current
    route.navigator = this
    const still = route.motion === 'none' || !previous
    this.change([...this.entries, { route: route as Route, phase: still ? 'shown' : 'entering' }])
    this.tell('didPush', route as Route, previous)
    return route.popped
  }

  /**
   * Takes the top route away, but never the root: nothing would be left to see. Its result is there at once, its
   * view stays until it has moved out.
   */
  pop(result: unknown = null): void {
    if (this.current && this.canPop) this.leave(this.current, result)
  }

  /** For a view that has already moved out under the finger. */
  popWithoutMotion(): void {
    if (this.current) this.leave(this.current, null, false)
  }

  /** What the system's back button does: asks the guards of the top route. False when nothing is left to pop. */
  async maybePop(): Promise<boolean> {
    const route = this.current
    if (!route) return false
    if (!(await route.mayPop())) return true
    if (this.current !== route) return true
    if (!this.canPop) return false
    this.pop()
    return true
  }

  /** Pops until the test holds for the top route. The root route stays in any case. */
  popUntil(test: (route: Route) => boolean): void {
    let uncovered = true
    for (let route = this.current; route && this.canPop && !test(route); route = this.current) {
      this.leave(route, null, uncovered)
      if (route.opaque) uncovered = false
    }
  }

  /**
   * Shows a route and takes away those below it, down to the first for which the test holds or the root route.
   * They end with the result.
   */
  pushAndRemoveUntil<T>(
    route: Route<T>,
    test: (route: Route) => boolean,
    result: unknown = null,
  ): Promise<T | null> {
    const below = this.routes.reverse()
    const kept = below.findIndex(test)
    const popped = this.push(route)
    // Where none is found, -1 spares the last of them, the root.
    for (const old of below.slice(0, kept)) {
      const previous = this.routeBelow(old)
      this.mark(old, 'removed')
      old.didComplete(result)
      this.tell('didRemove', old, previous)
    }
    return popped
  }

  /** Takes one route away, wherever it lies; only the top one is seen to move out. */
  removeRoute(route: Route, result: unknown = null): void {
    if (!route.isActive) return
    if (route.isCurrent) {
      this.pop(result)
      return
    }
    const previous = this.routeBelow(route)
    this.drop(route)
    route.didComplete(result)
    this.tell('didRemove', route, previous)
  }

  /** Takes a screen away, wherever it lies, and the sheets and dialogs over it. Another screen above them stays. */
  removePage(page: Route, result: unknown = null): void {
    if (!page.isActive) return
    const above = this.routes.slice(this.routes.indexOf(page) + 1)
    const next = above.findIndex(({ opaque }) => opaque)
    const sheets = next < 0 ? above : above.slice(0, next)
    for (const sheet of sheets.reverse()) this.removeRoute(sheet)
    this.removeRoute(page, result)
  }

  // What the view calls and reads.

  get snapshot(): readonly RouteEntry[] {
    return this.entries
  }

  /** The screen that shows up when the route moves aside, null when it is no screen itself. */
  pageBelow(route: Route): Route | null {
    if (!route.opaque) return null
    return this.routeBelow(route)
  }

  /** The motion of a route has ended. */
  settled(route: Route): void {
    const phase = this.entries.find(entry => entry.route === route)?.phase
    if (phase === 'leaving') this.drop(route)
    if (phase === 'entering') this.mark(route, 'shown')
  }

  private leave(route: Route, result: unknown, seen = true) {
    const previous = this.routes.at(-2) ?? null
    if (seen && previous && route.motion !== 'none') this.mark(route, 'leaving')
    else this.drop(route)
    route.didComplete(result)
    this.tell('didPop', route, previous)
  }

  private routeBelow(route: Route): Route | null {
    const routes = this.entries.map(entry => entry.route)
    return this.routes.findLast(each => routes.indexOf(each) < routes.indexOf(route)) ?? null
  }

  private mark(route: Route, phase: RouteEntry['phase']) {
    this.change(this.entries.map(entry => (entry.route === route ? { route, phase } : entry)))
  }

  private drop(route: Route) {
    this.change(this.entries.filter(entry => entry.route !== route))
  }

  private change(entries: readonly RouteEntry[]) {
    // Once no screen moves in, or the pupil has turned back midway, nothing would take the removed ones away.
    const isMovingIn = entries.some(({ route, phase }) => phase === 'entering' && route.opaque)
    this.entries = isMovingIn ? entries : entries.filter(({ phase }) => phase !== 'removed')
    this.notifyListeners()
  }

  private tell(event: keyof NavigatorObserver, route: Route, previous: Route | null) {
    for (const observer of this.observers) observer[event]?.(route, previous)
  }
}
