import type { ReactNode } from 'react'
import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import type { Constructor } from '@/toolkit/mixin.ts'
import { PullToRefresh } from './PullToRefresh.tsx'
import { VLRefreshController } from './VLRefreshController.ts'
import { VLRefresherPageConfig } from './VLRefresherPageConfig.ts'

const defaultKey = 'refresherPageDefaultKey'

/** For a screen whose content is refreshed by a pull-down, and grows page by page by a pull-up. */
export function VLRefresher<T extends Constructor<AppWidgetStateNetRequest>>(Base: T) {
  abstract class Refresher extends Base {
    refreshController = new VLRefreshController({ initialRefresh: true })
    readonly vlRefresherPageConfigs = new Map<string, VLRefresherPageConfig>()
    vlRefresherPageConfig = new VLRefresherPageConfig()

    addRefresherPageConfig({ pageSize = 20 } = {}): VLRefresherPageConfig {
      const config = this.vlRefresherPageConfigs.get(defaultKey) ?? new VLRefresherPageConfig(1, pageSize)
      this.vlRefresherPageConfigs.set(defaultKey, config)
      return config
    }

    /** The child is the content alone: the frame scrolls it. */
    vlRefresher(child: ReactNode, { enablePullUp = false } = {}): ReactNode {
      return (
        <PullToRefresh
          controller={this.refreshController}
          enablePullUp={enablePullUp}
          onRefresh={controller => this.vlOnRefreshWhenPullDown(controller)}
          onLoad={controller => this.vlOnLoadWhenPullUp(controller)}
        >
          {child}
        </PullToRefresh>
      )
    }

    /** A refresh that begins by itself shows its own sign. */
    override widgetOfLoading(): ReactNode {
      return this.refreshController.initialRefresh ? null : super.widgetOfLoading()
    }

    /** Ends with `refreshCompleted`, now or later. */
    abstract vlOnRefreshWhenPullDown(controller: VLRefreshController): unknown

    /** Ends with `loadComplete`, `loadNoData` or `loadFailed`. */
    vlOnLoadWhenPullUp(controller: VLRefreshController): unknown {
      controller.loadComplete()
      return null
    }

    override dispose(): void {
      this.refreshController.dispose()
      super.dispose()
    }
  }
  return Refresher
}
