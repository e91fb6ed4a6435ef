import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import type { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { openAlbum } from '@/pages/expand/openAlbum.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { AlbumPicture } from './AlbumPicture.tsx'
import styles from './DubAlbumRow.module.css'

interface DubAlbumRowProps {
  module: ExamModuleModel
  /** Whether the pupil may not dub, asked at the tap. */
  isLocked: () => boolean
}

/** The first albums of a module in a row that can be pushed, with the way to all of them at its end. */
export function DubAlbumRow({ module, isLocked }: DubAlbumRowProps) {
  const context = useBuildContext()
  const openAll = () =>
    openScreen(context, async () => {
      const { ExpandDubAllAlbumPage } = await import('@/pages/expand/ExpandDubAllAlbumPage.tsx')
      return new ExpandDubAllAlbumPage(ModuleKey.dubPracticeNew, module, isLocked())
    })
  return (
    <div className={styles.row}>
      {module.dubAlbumList?.map(album => (
        <button
          key={album.id}
          type="button"
          className={styles.album}
          onClick={() => void openAlbum(context, album, isLocked())}
        >
          <AlbumPicture url={album.coverPicture} badge="专辑" />
          <span className={styles.name}>{album.name}</span>
        </button>
      ))}
      <button type="button" className={styles.all} onClick={() => void openAll()}>
        全部
        <img src="assets/images/public/icon_next_black.png" alt="" />
      </button>
    </div>
  )
}
