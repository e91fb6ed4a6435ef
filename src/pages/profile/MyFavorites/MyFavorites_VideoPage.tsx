import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { ExpandDubVideoMaterialModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { DubVideoGrid } from '@/pages/expand/widgets/DubVideoGrid.tsx'
import { FavoritesState } from './FavoritesState.ts'
import styles from './MyFavoritesPage.module.css'

export class MyFavorites_VideoPage extends AppWidget {
  createState() {
    return new MyFavorites_VideoPageState()
  }
}

class MyFavorites_VideoPageState extends FavoritesState<MyFavorites_VideoPage, ExpandDubVideoMaterialModel> {
  constructor() {
    super('VIDEO', '/apiv2/student/userCollection/findCollectVideoPage', json =>
      ExpandDubVideoMaterialModel.fromJson(json),
    )
  }

  override widgetOfContent(): ReactNode {
    return (
      <div className={styles.videos}>
        <DubVideoGrid materials={this.list.rows} titleLines={2} />
      </div>
    )
  }
}
