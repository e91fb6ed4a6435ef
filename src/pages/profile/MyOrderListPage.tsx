import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { BezierTabIndicator } from '@/common/widgets/BezierTabIndicator.tsx'
import { KeepAliveWrapper } from '@/common/widgets/KeepAliveWrapper.tsx'
import { CourseOrderListPage } from '@/pages/course/CourseOrderListPage.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { ShopOrderListPage } from '@/pages/shop/ShopOrderListPage.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { BasePageView } from '@/plugins/base_ui/widgets/BasePageView.tsx'
import { PageController } from '@/plugins/base_ui/widgets/PageController.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { TabBar } from '@/toolkit/TabBar.tsx'
import { TabController } from '@/toolkit/TabController.ts'

/** The pupil's orders: study cards on the first page, courses on the second. */
export class MyOrderListPage extends AppWidget {
  createState() {
    return new MyOrderListPagePageState()
  }
}

const pages = [
  { title: '会员', make: () => new ShopOrderListPage() },
  { title: '课程', make: () => new CourseOrderListPage() },
]

class MyOrderListPagePageState extends AppWidgetStateRouteAware<MyOrderListPage> {
  private readonly _tabController = new TabController(pages.length)
  private readonly _pageController = new PageController()

  override build(): ReactNode {
    const scale = ScaleEdgeInset.vlSetWidth
    const tabBar = (
      <TabBar
        controller={this._tabController}
        tabs={pages.map(({ title }) => title)}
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
            <KeepAliveWrapper>{pages[index]?.make().toElement()}</KeepAliveWrapper>
          ),
          pages.length,
          null,
          { onPageChanged: index => this._onPageChanged(index) },
        )}
      </Scaffold>
    )
  }

  override didAppear(isPush: boolean): void {
    ReportManager.getInstance().addPagePath(PageName.myDubWork)
    super.didAppear(isPush)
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
