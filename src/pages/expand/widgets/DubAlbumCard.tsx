import type { ExpandDubAlbumModel } from '@/pages/expand/models/ExpandDubAlbumModel.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import styles from './DubAlbumCard.module.css'

interface DubAlbumCardProps {
  album: ExpandDubAlbumModel
  onTap: () => void
}

/** An album in a list, with how many videos it has by now. */
export function DubAlbumCard({ album, onTap }: DubAlbumCardProps) {
  return (
    <button type="button" className={styles.card} onClick={onTap}>
      <span className={styles.cover}>
        {ImageUtils.fill(album.coverPicture, 'assets/images/ic_default_avatar.png')}
      </span>
      <span className={styles.texts}>
        <strong>{album.name}</strong>
        <span>更新至 {album.materialNum ?? 0} 集</span>
      </span>
    </button>
  )
}
