import type { ReactNode } from 'react'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { BezierTabIndicator } from '@/common/widgets/BezierTabIndicator.tsx'
import { KeepAliveWrapper } from '@/common/widgets/KeepAliveWrapper.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { BasePageView } from '@/plugins/base_ui/widgets/BasePageView.tsx'
import { PageController } from '@/plugins/base_ui/widgets/PageController.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { TabBar } from '@/toolkit/TabBar.tsx'
import { TabController } from '@/toolkit/TabController.ts'
import type { AppWidget } from './AppWidget.ts'
import { AppWidgetStateRouteAware } from './AppWidgetStateRouteAware.ts'

interface PagerTab<W> {
  title: string
  /** For the page that the screen shows; it is made when it is first seen. */
  make: (screen: W) => AppWidget
}

/** A screen of a few pages side by side, whose names stand in the title bar. */
export abstract class PagerTabsState<W extends AppWidget = AppWidget> extends AppWidgetStateRouteAware<W> {
  private readonly _tabController: TabController
  private readonly _pageController = new PageController()

  constructor(private readonly tabs: readonly PagerTab<W>[]) {
    super()
    this._tabController = new TabController(tabs.length)
  }

  override build(): ReactNode {
    const { tabs } = this
    const scale = ScaleEdgeInset.vlSetWidth
    const tabBar = (
      <TabBar
        controller={this._tabController}
        tabs={tabs.map(({ title }) => title)}
        onTap={index => this._changeTab(index)}
        indicator={
          <BezierTabIndicator borderSide={{ color: 0xfff87858, width: scale(4) }} width={scale(30)} />
        }
      />
    )
    return (
      <Scaffold appBar={AppBarUtils.buildCommonAppBar(this.context, { title: tabBar })}>
        {BasePageView.builder(
          this._pageController,
          (_, index) => (
            <KeepAliveWrapper>{tabs[index]?.make(this.widget).toElement()}</KeepAliveWrapper>
          ),
          tabs.length,
          null,
          { onPageChanged: index => this._onPageChanged(index) },
        )}
      </Scaffold>
    )
  }

  override dispose(): void {
    this._pageController.dispose()
    this._tabController.dispose()
    super.dispose()
  }

  private _changeTab(index: number) {
    this._pageController.jumpToPage(index)
  }

  private _onPageChanged(index: number) {
    this._tabController.animateTo(index)
  }
}
