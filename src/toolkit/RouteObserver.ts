import type { NavigatorObserver } from './Navigator.ts'
import { PageRoute, type Route } from './Route.ts'

/** Learns when the route that it subscribed to comes, is covered, is uncovered and goes. */
export interface RouteAware {
  didPush(): void
  didPopNext(): void
  didPushNext(): void
  didPop(): void
}

/** Tells its subscribers about page routes; dialogs and sheets cover nothing. */
export class RouteObserver implements NavigatorObserver {
  private readonly subscribers = new Map<Route, Set<RouteAware>>()

  subscribe(aware: RouteAware, route: Route): void {
    const known = this.subscribers.get(route) ?? new Set()
    if (known.has(aware)) return
    this.subscribers.set(route, known.add(aware))
    aware.didPush()
  }

  unsubscribe(aware: RouteAware): void {
    for (const [route, known] of this.subscribers) {
      known.delete(aware)
      if (known.size === 0) this.subscribers.delete(route)
    }
  }

  didPush(route: Route, previous: Route | null): void {
    if (route instanceof PageRoute && previous) this.tell(previous, 'didPushNext')
  }

  didPop(route: Route, previous: Route | null): void {
    if (!(route instanceof PageRoute)) return
    if (previous) this.tell(previous, 'didPopNext')
    this.tell(route, 'didPop')
  }

  private tell(route: Route, event: keyof RouteAware) {
    for (const aware of [...(this.subscribers.get(route) ?? [])]) aware[event]()
  }
}
