import { RouteObserver } from '@/toolkit/RouteObserver.ts'

/** The one observer that tells screens whether they are seen. The module's navigator carries it. */
export class RouteObserverUtil {
  private static readonly _observerUtil = new RouteObserverUtil()
  private readonly observer = new RouteObserver()

  static get routeObserver(): RouteObserver {
    return RouteObserverUtil._observerUtil.observer
  }
}
