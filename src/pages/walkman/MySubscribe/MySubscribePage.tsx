import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { KeepAliveWrapper } from '@/common/widgets/KeepAliveWrapper.tsx'
import { BasePageView } from '@/plugins/base_ui/widgets/BasePageView.tsx'
import { PageController } from '@/plugins/base_ui/widgets/PageController.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { TabBar } from '@/toolkit/TabBar.tsx'
import { TabController } from '@/toolkit/TabController.ts'
import { BottomPlayWidget } from '../widget/BottomPlayWidget.tsx'
import { MyCollectionItem, MyLikeItem } from './MyMaterialItem.ts'
import { MySubscribeItem } from './MySubscribeItem.ts'

const tabs = [
  { label: '订阅', make: () => new MySubscribeItem() },
  { label: '收藏', make: () => new MyCollectionItem() },
  { label: '点赞', make: () => new MyLikeItem() },
]

/** What the pupil has kept of the listening player. */
export class MySubscribePage extends AppWidget {
  createState() {
    return new _MySubscribePageState()
  }
}

class _MySubscribePageState extends AppWidgetStateRouteAware<MySubscribePage> {
  private readonly _tabController = new TabController(tabs.length)
  private readonly _pageController = new PageController()

  override dispose(): void {
    this._pageController.dispose()
    this._tabController.dispose()
    super.dispose()
  }

  override build(): ReactNode {
    const title = (
      <TabBar
        controller={this._tabController}
        tabs={tabs.map(({ label }) => label)}
        onTap={index => this._pageController.jumpToPage(index)}
      />
    )
    return (
      <Scaffold
        appBar={AppBarUtils.buildCommonAppBar(this.context, { title })}
        bottomBar={new BottomPlayWidget().toElement()}
        background={0xfff6f6f6}
      >
        {BasePageView.builder(
          this._pageController,
          (_, index) => (
            <KeepAliveWrapper>{tabs[index]?.make().toElement()}</KeepAliveWrapper>
          ),
          tabs.length,
          null,
          { onPageChanged: index => this._tabController.animateTo(index) },
        )}
      </Scaffold>
    )
  }
}
