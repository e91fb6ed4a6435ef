import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { AlbumDetailsModel } from '../model/AlbumDetailsModel.ts'
import { openPlayPage } from '../openPlayPage.ts'
import { AlbumCover } from '../widget/AlbumCover.tsx'
import { AlbumBox, ListeningAlbumCard } from './AlbumBox.tsx'

/** The albums that the pupil has heard last. A tap goes on with one. */
export function RecentAlbums({ albums }: { albums: readonly AlbumDetailsModel[] }) {
  const context = useBuildContext()
  const open = (albumDetailsModel: AlbumDetailsModel) => {
    const material = albumDetailsModel.material ?? albumDetailsModel.listenReadMaterialList?.[0]
    if (material) void openPlayPage(context, { albumDetailsModel, material })
  }
  return (
    <AlbumBox title="最近在听" isRecent>
      {albums.map(album => (
        <ListeningAlbumCard
          key={album.id}
          cover={<AlbumCover picture={album.coverPicture} />}
          name={album.name}
          note={
            <>
              <img src="assets/images/walkman/icon_time_30.png" alt="时长" />
              {VLString.formatTime(album.material?.duration ?? 0)}
            </>
          }
          onTap={() => open(album)}
        />
      ))}
    </AlbumBox>
  )
}
