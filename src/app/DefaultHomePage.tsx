import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { Destroy } from '@/common/events/Destroy.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { inTime } from '@/common/utils/inTime.ts'
import { LaunchReportUtils } from '@/common/utils/LaunchReportUtils.ts'
import type { ModuleMethod } from '@/platform/hostContract.ts'
import { MethodChannel } from '@/platform/MethodChannel.ts'
import { SystemSettings } from '@/platform/SystemSettings.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import { CentredSpinner } from '@/toolkit/CentredSpinner.tsx'
import { chooseFirstScreen } from './firstScreens.tsx'
import { readInitRoute } from './readInitRoute.ts'

/** A pupil whom the host names later than this finds the first screen already there. */
const longestWait = 8000

/** The first screen: a spinner until the host names the page to show. */
export class DefaultHomePage extends AppWidget {
  createState() {
    return new _DefaultHomePageState()
  }
}

/** Until then the phone has enough to do with the first screen. */
const quietTime = 2000

class _DefaultHomePageState extends AppWidgetStateRouteAware<DefaultHomePage> {
  private readonly _channel = new MethodChannel('velmoStudent.Route')
  private _initRoute: ReactNode = this.defaultWidget
  /** Counts the host's calls: a choice that a later call has overtaken is dropped. */
  private _calls = 0

  override initState(): void {
    super.initState()
    this._channel.setMethodCallHandler((method, args) => this._handleRouteCall(method, args))
    SystemSettings.tellReady().catch(() => {})
    setTimeout(() => {
      void import('./openLateChannels.ts').catch(() => {})
      void import('./hostEventActions.ts').catch(() => {})
      // Where most pupils go next. Much of what it brings along serves the other screens too.
      void import('@/pages/home/task/TaskBagDetailsPage.tsx').catch(() => {})
      void import('@/pages/exam/ExamPage.tsx').catch(() => {})
      void import('@/pages/course/CoursePage.tsx').catch(() => {})
    }, quietTime)
  }

  override userDataChangedHandle(): boolean {
    return false
  }

  get defaultWidget(): ReactNode {
    return <CentredSpinner />
  }

  private async _handleRouteCall(method: ModuleMethod<'velmoStudent.Route'>, args: unknown): Promise<null> {
    this.printLog(`收到消息通知:${method}`)
    if (method === 'setInitRoute') {
      void this._handleInitRouteMethodCall(args, ++this._calls)
    }
    if (method === 'onDestroy') this._onDestroy()
    return null
  }

  private _onDestroy() {
    this._calls += 1
    EnentBusUtils.eventBus.fire(new Destroy())
    // Screens that were left open belong to the visit that ends here.
    this.context.navigator.popUntil(() => false)
    this._show(this.defaultWidget)
  }

  private async _handleInitRouteMethodCall(args: unknown, call: number) {
    this.printLog(`_handleInitRouteMethodCall.call.arguments:${JSON.stringify(args)}`)
    const { appContext, path, url, id } = readInitRoute(args)
    const context = VLAppContext.shared
    if (UserData.loggedUserData) await context.refreshContext()
    // Brings the stored context too, in the same trip to the host.
    const user = UserData.loggedUserData ?? (await inTime(UserData.refreshFromNative(), longestWait))
    if (call !== this._calls) return
    if (appContext) context.refreshContextByData(appContext)
    const { view, events } = chooseFirstScreen(path, url, next => this._show(next))
    if (!view) VLLog.w('DefaultHomePage', `The module has no page "${path}"`)
    if (events.length > 0) void LaunchReportUtils.dataCollect(user?.id, id, events)
    this._show(view ?? this.defaultWidget)
  }

  private _show(view: ReactNode) {
    this.setState(() => {
      this._initRoute = view
    })
  }

  override build(): ReactNode {
    return this._initRoute
  }
}
