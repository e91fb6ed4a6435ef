import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import styles from './HeadPhoto.module.css'

interface HeadPhotoProps {
  url: string | null | undefined
  /** For a pupil without a photo. */
  fallback?: string
}

/** A pupil's round photo, as large as the variable `--photo-size` says. */
export const HeadPhoto = ({ url, fallback = 'assets/images/ic_default_avatar.png' }: HeadPhotoProps) => (
  <span className={styles.photo}>
    {ImageUtils.setNetWorkImage(url, { defaultImage: fallback, width: '100%', height: '100%' })}
  </span>
)
