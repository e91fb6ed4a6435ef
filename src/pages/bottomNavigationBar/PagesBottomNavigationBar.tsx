import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { LoadErrorView } from '@/common/base/LoadErrorView.tsx'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { NavigationHome } from '@/common/events/NavigationHome.ts'
import { NavigationProfile } from '@/common/events/NavigationProfile.ts'
import { ShareWechatDialog } from '@/common/events/ShareWechatDialog.ts'
import { ModuleKeyManager } from '@/common/report/ModuleKeyManager.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { loadCode } from '@/common/utils/loadCode.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { BaseWidgetStateRouteAware } from '@/plugins/base_kit/base/widgets/BaseWidgetStateRouteAware.ts'
import { CommonButtonConfig } from '@/plugins/base_ui/widgets/CommonButtonConfig.ts'
import { KeepAliveTabs } from '@/toolkit/KeepAliveTabs.tsx'
import { LazyView } from '@/toolkit/LazyView.tsx'
import { Scaffold, type ScaffoldProps } from '@/toolkit/Scaffold.tsx'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import { useStatusBarIcons } from '@/toolkit/useStatusBarIcons.ts'
import { BottomBar } from './BottomBar.tsx'
import { type Tab, tabs } from './tabs.tsx'

/** The main screen: five tabs above their bar, and the mini player floating over them. */
export class PagesBottomNavigationBar extends AppWidget {
  createState() {
    return new _PagesBottomNavigationBar()
  }
}

/** Its tabs are pale, and have no bar that would ask for readable signs. */
function Shell(props: ScaffoldProps) {
  useStatusBarIcons('dark')
  return <Scaffold {...props} />
}

const errorView = (retry: () => void) => <LoadErrorView onTapTry={retry} />
const pages = tabs.map(({ label, page }) =>
  typeof page === 'function' ? <LazyView key={label} load={page} errorView={errorView} /> : page,
)

/** At a start hardly ever something plays, and the phone has enough to do. */
const quietTime = 1000

class _PagesBottomNavigationBar extends BaseWidgetStateRouteAware<PagesBottomNavigationBar> {
  private _currentIndex = 0
  private _miniPlayer: ReactNode = null

  private get _currentTab(): Tab {
    const tab = tabs[this._currentIndex]
    if (!tab) throw new RangeError(`There is no tab ${this._currentIndex}`)
    return tab
  }

  override initState(): void {
    super.initState()
    const sizes = ScreenMetrics.changes.subscribe(() => {
      CommonButtonConfig.init(ScaleEdgeInset.vlSetWidth(44), 16)
    })
    this.vlAddStreamSubscription('sizes', sizes)
    ModuleKeyManager.shared.startModule(this._currentTab.moduleKey)
    vlAddEventBusListen(this, ShareWechatDialog, 'share', event => void this._share(event))
    vlAddEventBusListen(this, NavigationProfile, 'profile', () => this._changeTab(4))
  }

  override baseUserDataChangedHandle(): boolean {
    return false
  }

  override didAppear(isPush: boolean): void {
    super.didAppear(isPush)
    this._updateCurrentBusinessModule()
    if (!this._miniPlayer) setTimeout(() => void this._showMiniPlayer(), isPush ? quietTime : 0)
  }

  private async _showMiniPlayer() {
    const code = await import('./MiniPlayerLayer.tsx').catch(() => null)
    this.setState(() => {
      this._miniPlayer ??= code && new code.MiniPlayerLayer().toElement()
    })
  }

  private async _share({ mainImage }: ShareWechatDialog) {
    const share = await loadCode(() => import('./showShareWechatDialog.tsx'))
    if (this.mounted) share?.showShareWechatDialog(this.context, mainImage)
  }

  private readonly _changeTab = (index: number) => {
    if (index === 0) EnentBusUtils.eventBus.fire(new NavigationHome())
    this.setState(() => {
      this._currentIndex = index
    })
    this._updateCurrentBusinessModule()
  }

  private _updateCurrentBusinessModule() {
    const { moduleKey, pageName } = this._currentTab
    ModuleKeyManager.shared.startModule(moduleKey)
    ReportManager.getInstance().addPagePath(pageName)
  }

  override build(): ReactNode {
    const bar = <BottomBar current={this._currentIndex} onTap={this._changeTab} />
    return (
      <Shell bottomBar={bar} resizesForKeyboard={false}>
        <KeepAliveTabs current={this._currentIndex} pages={pages} />
        {this._miniPlayer}
      </Shell>
    )
  }
}
