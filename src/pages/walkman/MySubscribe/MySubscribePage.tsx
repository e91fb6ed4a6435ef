import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { PagerTabs } from '@/common/base/PagerTabs.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { BottomPlayWidget } from '../widget/BottomPlayWidget.tsx'
import { MyCollectionItem, MyLikeItem } from './MyMaterialItem.ts'
import { MySubscribeItem } from './MySubscribeItem.ts'

/** What the pupil has kept of the listening player. */
export class MySubscribePage extends AppWidget {
  createState() {
    return new _MySubscribePageState()
  }
}

class _MySubscribePageState extends AppWidgetStateRouteAware<MySubscribePage> {
  private readonly _tabs = new PagerTabs([
    { title: '订阅', view: () => new MySubscribeItem().toElement() },
    { title: '收藏', view: () => new MyCollectionItem().toElement() },
    { title: '点赞', view: () => new MyLikeItem().toElement() },
  ])

  override build(): ReactNode {
    return (
      <Scaffold
        appBar={AppBarUtils.buildCommonAppBar(this.context, { title: this._tabs.bar() })}
        bottomBar={new BottomPlayWidget().toElement()}
        background={0xfff6f6f6}
      >
        {this._tabs.pages()}
      </Scaffold>
    )
  }
}
