import type { ReactNode } from 'react'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { ListenReadAlbumModel } from '../model/ListenReadAlbumModel.ts'
import styles from './AlbumCover.module.css'

interface AlbumCoverProps {
  picture: string | null
  /** Lies over the picture. */
  children?: ReactNode
}

/** The cover of an album or a material with a sign to play it, as wide as its place. */
export function AlbumCover({ picture, children }: AlbumCoverProps) {
  return (
    <span className={styles.cover}>
      {ImageUtils.fill(picture)}
      <img src="assets/images/walkman/icon_play_120.png" alt="" className={styles.play} />
      {children}
    </span>
  )
}

/** With the plays and the subscribers of the album. */
export const CountedCover = ({ album }: { album: ListenReadAlbumModel }) => (
  <AlbumCover picture={album.coverPicture}>
    <span className={styles.plays}>{StringUtils.unitConversion(Math.trunc(album.playNum ?? 0))}次播放</span>
    <span className={styles.badge}>
      <img src="assets/images/walkman/订阅数_白.png" alt="订阅" />
      {StringUtils.unitConversion(album.subscribeNum)}
    </span>
  </AlbumCover>
)
