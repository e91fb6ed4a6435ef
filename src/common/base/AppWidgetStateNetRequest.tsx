import type { ReactNode } from 'react'
import { ContentRefused } from '@/common/events/ContentRefused.ts'
import { type BaseUserRecord, UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { VLDioResponse } from '@/plugins/net/core/VLDioResponse.ts'
import { VLWidgetNetCancelToken } from '@/plugins/net/core/VLWidgetNetCancelToken.ts'
import { ApiError } from '@/plugins/net/error/ApiError.ts'
import { isKnownFailure } from '@/plugins/net/error/isKnownFailure.ts'
import { TransportError } from '@/plugins/net/error/TransportError.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'
import type { Route } from '@/toolkit/Route.ts'
import { isSeen } from '@/toolkit/seen.ts'
import { receiptsSettled } from '../run/receipts.ts'
import type { AppLoadDataStatus } from './AppLoadDataStatus.ts'
import type { AppWidget } from './AppWidget.ts'
import styles from './AppWidgetStateNetRequest.module.css'
import { AppWidgetStateRouteAware } from './AppWidgetStateRouteAware.ts'
import { LoadErrorView } from './LoadErrorView.tsx'
import { PupilRoutes } from './PupilRoutes.ts'
import { vlAddEventBusListen } from './vlAddEventBusListen.ts'

type Action = () => void

/** A screen that loads its data, and shows in its place how far the load is. */
export abstract class AppWidgetStateNetRequest<
  W extends AppWidget = AppWidget,
> extends VLWidgetNetCancelToken(AppWidgetStateRouteAware)<W> {
  loadDataStatus: AppLoadDataStatus = 'loading'
  private _route: Route | null = null
  /** What is shown is older than it should be, and loads again once the pupil comes back to it. */
  isOutdated = false

  /** For content that can change while the pupil is elsewhere. It shows no sign of loading, and stays where it is. */
  protected loadAgain?(): void

  /** Whether it does so on each way back from another screen, where the pupil may have changed what it shows. */
  protected readonly loadsOnWayBack: boolean = false

  /** Whether neither another screen nor another tab hides this one, whose pupil it must not hold up nor address. */
  protected override get isInFront(): boolean {
    return this.mounted && isSeen(this.context)
  }

  override initState(): void {
    super.initState()
    this._route = this.context.route
    if (this.loadAgain) this._watchReturns()
  }

  /**
   * Back in the app, in the tab, from what the server refuses, after a new log-in, or with another study card, which
   * locks and opens things. Also when the server has to know of what was handed in.
   */
  private _watchReturns() {
    const returns = AppLifecycle.returns.subscribe(() => this.outdate())
    this.vlAddStreamSubscription('returns', returns)
    vlAddEventBusListen(this, ContentRefused, 'refusals', () => this.outdate())
    this.vlAddStreamSubscription(
      'receipts',
      receiptsSettled.subscribe(() => this.outdate()),
    )
    const { tab } = this.context
    if (tab) this.vlAddStreamSubscription('tab', { unsubscribe: tab.subscribe(this.loadOutdated) })
    let card = UserData.loggedUserData?.cardTerm ?? null
    let hasWaited = this.isWaiting
    const pupils = UserContext.shared.onUserDataChanged.subscribe(() => {
      const before = card
      card = UserData.loggedUserData?.cardTerm ?? null
      const isBack = hasWaited && !this.isWaiting
      hasWaited = this.isWaiting
      if (isBack || (before !== null && card !== null && card !== before)) this.outdate()
    })
    this.vlAddStreamSubscription('pupils', pupils)
  }

  /** What is shown may have changed. It loads again at once where it is seen, else when the pupil comes back to it. */
  protected outdate(): void {
    this.isOutdated = true
    this.loadOutdated()
  }

  /** The pupil has to log in again. Until then the screen asks for nothing but what is tapped on it. */
  private get isWaiting(): boolean {
    return this._route !== null && PupilRoutes.isWaiting(this._route)
  }

  /** Who logs in again finds the screen as it was. */
  override baseUserDataChangedHandle(user: BaseUserRecord | null): boolean {
    return !this.isWaiting && super.baseUserDataChangedHandle(user)
  }

  /** Does nothing for what is up to date, or not seen. */
  protected readonly loadOutdated = () => {
    if (!this.isOutdated || !this.isInFront || this.isWaiting) return
    this.isOutdated = false
    this.loadAgain?.()
  }

  /** What one pupil has done is never sent in the name of another. */
  override postTaskResponse(task: VLDioRequestTask): Promise<VLDioResponse> {
    const isUnasked = this.isWaiting && !this.isInFront
    if (isUnasked || (this._route && PupilRoutes.isOfFormerPupil(this._route))) {
      task.cancelToken ??= new AbortController()
      task.cancelToken.abort('cancel')
    }
    return super.postTaskResponse(task)
  }

  /** After an action that has failed. What the server says to a refusal shows already. */
  protected tellFailure(error: unknown, text = '网络开了小差~'): void {
    this.printLog(String(error))
    if (this.isInFront && !isKnownFailure(error)) this.toast(text)
  }

  override didAppear(isPush: boolean): void {
    super.didAppear(isPush)
    if (isPush) return
    this.isOutdated ||= this.loadsOnWayBack
    this.loadOutdated()
  }

  /** After a load that has failed: content that is there stays. Who is at it hears so, and who comes back meets a new load. */
  protected showLoadFailure(error: unknown, { hasContent }: { hasContent: boolean }): void {
    this.printLog(String(error))
    if (!this.mounted || TransportError.isCancel(error)) return
    this.isOutdated = true
    if (!hasContent) {
      this.setState(() => {
        this.loadDataStatus = 'failure'
      })
      return
    }
    if (this.isInFront && !(error instanceof ApiError && error.isTold)) this.toast('加载失败，请下拉刷新')
  }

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

  /** A screen that is taken away from below others has not appeared, and so does not disappear either. */
  override dispose(): void {
    this.cancelRequestingTasks()
    super.dispose()
  }
}
