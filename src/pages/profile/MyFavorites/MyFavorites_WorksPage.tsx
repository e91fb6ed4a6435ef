import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { dubDestinations } from '@/pages/expand/dubDestinations.ts'
import { ExpandDubWorksModel } from '@/pages/expand/models/ExpandDubWorksModel.ts'
import { ExpandDubWidgets } from '@/pages/expand/widgets/ExpandDubWidgets.tsx'
import { FavoriteRows } from './FavoriteRows.tsx'
import { FavoritesState } from './FavoritesState.ts'

/** Dubs of other pupils, and perhaps the pupil's own. */
export class MyFavorites_WorksPage extends AppWidget {
  createState() {
    return new MyFavorites_WorksPageState()
  }
}

class MyFavorites_WorksPageState extends FavoritesState<MyFavorites_WorksPage, ExpandDubWorksModel> {
  constructor() {
    super('DUB_WORKS', '/apiv2/student/userCollection/findCollectDubWorksPage', json =>
      ExpandDubWorksModel.fromJson(json),
    )
  }

  private readonly _open = (work: ExpandDubWorksModel) => {
    const shown = { moduleKey: ModuleKey.dubPracticeNew, work }
    void openScreen(this.context, dubDestinations.publishedWork(shown))
  }

  override widgetOfContent(): ReactNode {
    return (
      <FavoriteRows
        rows={this.list.rows}
        onTap={this._open}
        view={work =>
          ExpandDubWidgets.videoItemWidgetWithUserDetailAndLiked(work, { backgroundColor: 0xfff6f6f9 })
        }
      />
    )
  }
}
