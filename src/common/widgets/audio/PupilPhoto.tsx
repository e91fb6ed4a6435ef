import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import styles from './PupilPhoto.module.css'

interface PupilPhotoProps {
  url: string | null
  /** In logical pixels. */
  size: number
  playing: boolean
}

/** The face of a button that plays the pupil's own recording. */
export function PupilPhoto({ url, size, playing }: PupilPhotoProps) {
  const defaultImage = 'assets/images/ic_default_avatar.png'
  return (
    <>
      {ImageUtils.setNetWorkImage(url, { defaultImage, width: size, height: size })}
      {playing && <img className={styles.playing} src="assets/images/public/git_wave_white.gif" alt="" />}
    </>
  )
}
