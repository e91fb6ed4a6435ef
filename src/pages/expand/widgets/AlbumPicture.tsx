import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import styles from './AlbumPicture.module.css'

interface AlbumPictureProps {
  url: string | null
  /** Says what it is a picture of. */
  badge: string
}

/** The picture of an album, a square as wide as its place. */
export const AlbumPicture = ({ url, badge }: AlbumPictureProps) => (
  <span className={styles.cover}>
    {ImageUtils.fill(url, 'assets/images/ic_default_avatar.png')}
    <span className={styles.badge}>{badge}</span>
  </span>
)
