import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { HeadPhoto } from '@/common/widgets/HeadPhoto.tsx'
import { ExpandDubAlbumModel } from '@/pages/expand/models/ExpandDubAlbumModel.ts'
import { openAlbum } from '@/pages/expand/openAlbum.ts'
import { AlbumPicture } from '@/pages/expand/widgets/AlbumPicture.tsx'
import { FavoriteRows } from './FavoriteRows.tsx'
import { FavoritesState } from './FavoritesState.ts'
import styles from './MyFavorites_AlbumbPage.module.css'

export class MyFavorites_AlbumbPage extends AppWidget {
  createState() {
    return new MyFavorites_AlbumbPageState()
  }
}

class MyFavorites_AlbumbPageState extends FavoritesState<MyFavorites_AlbumbPage, ExpandDubAlbumModel> {
  constructor() {
    super('ALBUM', '/apiv2/student/userCollection/findCollectAlbumPage', json =>
      ExpandDubAlbumModel.fromJson(json),
    )
  }

  override widgetOfContent(): ReactNode {
    return (
      <FavoriteRows
        rows={this.list.rows}
        onTap={album => void openAlbum(this.context, album)}
        view={album => this._dubAlbumWidget(album)}
      />
    )
  }

  private _dubAlbumWidget({
    name,
    coverPicture,
    headPhotoUrl,
    authorName,
    introduction,
  }: ExpandDubAlbumModel): ReactNode {
    return (
      <span className={styles.card}>
        <span className={styles.cover}>
          <AlbumPicture url={coverPicture} badge="配音" />
        </span>
        <span className={styles.texts}>
          <strong>{name}</strong>
          <span className={styles.author}>
            <HeadPhoto url={headPhotoUrl} />
            <span>{authorName}</span>
          </span>
          <span className={styles.introduction}>{introduction}</span>
        </span>
      </span>
    )
  }
}
