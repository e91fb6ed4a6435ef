import type { ReactNode } from 'react'
import { VLWidgetNetCancelToken } from '@/plugins/net/core/VLWidgetNetCancelToken.ts'
import type { AppLoadDataStatus } from './AppLoadDataStatus.ts'
import type { AppWidget } from './AppWidget.ts'
import styles from './AppWidgetStateNetRequest.module.css'
import { AppWidgetStateRouteAware } from './AppWidgetStateRouteAware.ts'
import { LoadErrorView } from './LoadErrorView.tsx'

type Action = () => void

/** A screen that loads its data, and shows in its place how far the load is. */
export abstract class AppWidgetStateNetRequest<
  W extends AppWidget = AppWidget,
> extends VLWidgetNetCancelToken(AppWidgetStateRouteAware)<W> {
  loadDataStatus: AppLoadDataStatus = 'loading'

  /** The content once it is there. `onTapTry` loads again after a failure. */
  widgetOfLoadDataStatus({ onTapTry }: { onTapTry?: Action } = {}): ReactNode {
    const views: Record<AppLoadDataStatus, () => ReactNode> = {
      loading: () => this.widgetOfLoading(),
      failure: () => this.widgetOfLoadError(onTapTry),
      success: () => this.widgetOfContent(),
      empty: () => this.widgetOfEmpty(),
    }
    return views[this.loadDataStatus]()
  }

  widgetOfLoading(): ReactNode {
    return (
      <div className={styles.centred}>
        <p className={styles.loading}>努力加载中,请稍后......</p>
      </div>
    )
  }

  widgetOfLoadError(action?: Action): ReactNode {
    if (!action) return <LoadErrorView />
    const tryAgain = () => {
      // First, since an action that ends at once sets the status itself.
      this.setState(() => {
        this.loadDataStatus = 'loading'
      })
      action()
    }
    return <LoadErrorView onTapTry={tryAgain} />
  }

  abstract widgetOfContent(): ReactNode

  widgetOfEmpty(text = '空空如也'): ReactNode {
    return (
      <div className={styles.centred}>
        <img src="assets/images/public/icon_alert_scare_01.png" alt="" className={styles.picture} />
        <p className={styles.empty}>{text}</p>
      </div>
    )
  }

  override didDisappear(isPop: boolean): void {
    if (isPop) this.cancelRequestingTasks()
    super.didDisappear(isPop)
  }
}
