import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { PagerTabs } from '@/common/base/PagerTabs.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { BezierTabIndicator } from '@/common/widgets/BezierTabIndicator.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { MyFavorites_AlbumbPage } from './MyFavorites_AlbumbPage.tsx'
import { MyFavorites_VideoPage } from './MyFavorites_VideoPage.tsx'
import { MyFavorites_WorksPage } from './MyFavorites_WorksPage.tsx'
import styles from './MyFavoritesPage.module.css'

/** What the pupil has kept of all that can be dubbed. */
export class MyFavoritesPage extends AppWidget {
  createState() {
    return new MyFavoritesPageState()
  }
}

class MyFavoritesPageState extends AppWidgetStateRouteAware<MyFavoritesPage> {
  protected override readonly pageName = PageName.favorites
  private readonly _tabs = new PagerTabs([
    { title: '视频', view: () => new MyFavorites_VideoPage().toElement() },
    { title: '专辑', view: () => new MyFavorites_AlbumbPage().toElement() },
    { title: '作品', view: () => new MyFavorites_WorksPage().toElement() },
  ])

  override build(): ReactNode {
    const scale = ScaleEdgeInset.vlSetWidth
    const indicator = (
      <BezierTabIndicator borderSide={{ color: 0xfff87858, width: scale(4) }} width={scale(30)} />
    )
    return (
      <Scaffold appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText: '我的收藏' })}>
        <div className={styles.page}>
          <div className={styles.tabs}>
            {this._tabs.bar({ indicator, labelStyle: { fontSize: scale(18) } })}
          </div>
          <div className={styles.pages}>{this._tabs.pages()}</div>
        </div>
      </Scaffold>
    )
  }
}
