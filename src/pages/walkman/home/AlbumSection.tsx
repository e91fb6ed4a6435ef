import type { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { AlbumDetailsPage } from '../AlbumDetailsPage.tsx'
import type { ListenReadAlbumModel } from '../model/ListenReadAlbumModel.ts'
import { WalkManListPage } from '../WalkManListPage.tsx'
import { CountedCover } from '../widget/AlbumCover.tsx'
import styles from './AlbumBox.module.css'
import { AlbumBox, ListeningAlbumCard } from './AlbumBox.tsx'

interface AlbumSectionProps {
  module: ExamModuleModel
  albums: readonly ListenReadAlbumModel[]
}

/** The first albums of a module. */
export function AlbumSection({ module, albums }: AlbumSectionProps) {
  const context = useBuildContext()
  const more = (
    <button
      type="button"
      className={styles.more}
      onClick={() => void new WalkManListPage(module).beingPush(context)}
    >
      查看更多
      <img src="assets/images/public/icon_right_back_12.png" alt="" />
    </button>
  )
  return (
    <AlbumBox title={module.name} remark={module.remark} action={more}>
      {albums.map(album => (
        <ListeningAlbumCard
          key={album.id}
          cover={<CountedCover album={album} />}
          name={album.name}
          onTap={() => void new AlbumDetailsPage(album.id ?? '').beingPush(context)}
        />
      ))}
    </AlbumBox>
  )
}
