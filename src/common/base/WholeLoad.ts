import { ContentRefused } from '@/common/events/ContentRefused.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import type { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { VLRefresher } from '@/common/widgets/list/VLRefresher.tsx'
import { TransportError } from '@/plugins/net/error/TransportError.ts'
import type { Constructor } from '@/toolkit/mixin.ts'
import type { AppWidget } from './AppWidget.ts'
import { AppWidgetStateNetRequest } from './AppWidgetStateNetRequest.tsx'

/** For a page that is of no use before it has all its parts: when one cannot be had, the pupil tries again or leaves. */
export function WholeLoad<T extends Constructor<AppWidgetStateNetRequest>>(Base: T) {
  abstract class WithLoad extends VLRefresher(Base) {
    /** Ends with the first thing that cannot be had. */
    protected abstract load(): Promise<void>

    override didAppear(isPush: boolean): void {
      if (this.isOutdated) this.refreshController.requestRefresh()
      super.didAppear(isPush)
    }

    async vlOnRefreshWhenPullDown(controller: VLRefreshController): Promise<void> {
      try {
        await this.load()
        controller.refreshCompleted()
      } catch (error) {
        controller.refreshCompleted()
        if (!(error instanceof TransportError)) EnentBusUtils.eventBus.fire(new ContentRefused())
        this.tellLoadFailure(error)
      }
    }

    /** The answers come after the rest. Who is elsewhere by then hears nothing, and meets a new load on the way back. */
    protected tellMissingAnswers(): void {
      this.isOutdated ||= !this.isInFront
      this.tellFailure('No answers', '加载作答数据失败')
    }

    protected tellLoadFailure(error: unknown): void {
      this.printLog(String(error))
      if (TransportError.isCancel(error)) return
      const reason = error instanceof TransportError ? '网络开了小差~' : ''
      this.showMessageDialog(['很抱歉，数据加载异常，请重试', reason].filter(Boolean).join('\n'), {
        cancelText: '退出',
        cancelCallback: () => this.vlPop(),
        confirmText: '重试',
        confirmCallback: () => this.refreshController.requestRefresh(),
      })
    }
  }
  return WithLoad
}

export abstract class WholeLoadState<W extends AppWidget = AppWidget> extends WholeLoad(
  AppWidgetStateNetRequest,
)<W> {}
