import { PageRoute } from '@/toolkit/Route.ts'
import type { RouteAware, RouteObserver } from '@/toolkit/RouteObserver.ts'
import type { StatefulWidget } from '@/toolkit/Widget.tsx'
import { BaseWidgetState } from './BaseWidgetState.tsx'
import { RouteObserverUtil } from './RouteObserverUtil.ts'

/** A screen that learns when it comes into view and when it is covered or left. */
export abstract class BaseWidgetStateRouteAware<W extends StatefulWidget = StatefulWidget>
  extends BaseWidgetState<W>
  implements RouteAware
{
  private readonly _routeObserver: RouteObserver = RouteObserverUtil.routeObserver

  override didChangeDependencies(): void {
    super.didChangeDependencies()
    const { route } = this.context
    if (route instanceof PageRoute) this._routeObserver.subscribe(this, route)
  }

  didPush(): void {
    this.printLog('didAppear - isPush:true')
    this.didAppear(true)
  }

  didPopNext(): void {
    this.printLog('didAppear - isPush:false')
    this.didAppear(false)
  }

  didPushNext(): void {
    this.printLog('didDisappear - isPop:false')
    this.didDisappear(false)
  }

  didPop(): void {
    this.printLog('didDisappear - isPop:true')
    this.didDisappear(true)
  }

  /** The screen has come into view: pushed itself, or uncovered. */
  didAppear(_isPush: boolean): void {}

  /** The screen was left for good (`isPop`) or covered by another one. */
  didDisappear(_isPop: boolean): void {}

  override dispose(): void {
    this._routeObserver.unsubscribe(this)
    super.dispose()
  }
}
