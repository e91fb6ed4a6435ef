import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { LoadErrorView } from '@/common/base/LoadErrorView.tsx'
import { NavigationHome } from '@/common/events/NavigationHome.ts'
import { NavigationProfile } from '@/common/events/NavigationProfile.ts'
import { ShareWechatDialog } from '@/common/events/ShareWechatDialog.ts'
import { ModuleKeyManager } from '@/common/report/ModuleKeyManager.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { BaseWidgetStateRouteAware } from '@/plugins/base_kit/base/widgets/BaseWidgetStateRouteAware.ts'
import { CommonButtonConfig } from '@/plugins/base_ui/widgets/CommonButtonConfig.ts'
import { KeepAliveTabs } from '@/toolkit/KeepAliveTabs.tsx'
import { LazyView } from '@/toolkit/LazyView.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import { BottomBar } from './BottomBar.tsx'
import { MiniPlayerLayer } from './MiniPlayerLayer.tsx'
import { showShareWechatDialog } from './showShareWechatDialog.tsx'
import { type Tab, tabs } from './tabs.tsx'

/** The main screen: five tabs above their bar, and the mini player floating over them. */
export class PagesBottomNavigationBar extends AppWidget {
  createState() {
    return new _PagesBottomNavigationBar()
  }
}

const errorView = (retry: () => void) => <LoadErrorView onTapTry={retry} />
const pages = tabs.map(({ label, page }) => <LazyView key={label} load={page} errorView={errorView} />)

class _PagesBottomNavigationBar extends BaseWidgetStateRouteAware<PagesBottomNavigationBar> {
  private _currentIndex = 0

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
    const events = EnentBusUtils.eventBus.on(Object).subscribe(event => {
      if (event instanceof ShareWechatDialog) showShareWechatDialog(this.context, event.mainImage)
      if (event instanceof NavigationProfile) this._changeTab(4)
    })
    this.vlAddStreamSubscription('events', events)
  }

  override baseUserDataChangedHandle(): boolean {
    return false
  }

  override didAppear(isPush: boolean): void {
    super.didAppear(isPush)
    this._updateCurrentBusinessModule()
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
      <Scaffold bottomBar={bar} resizesForKeyboard={false}>
        <KeepAliveTabs current={this._currentIndex} pages={pages} />
        {new MiniPlayerLayer().toElement()}
      </Scaffold>
    )
  }
}
