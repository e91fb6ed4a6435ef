import type { ReactNode } from 'react'
import type { ExpandDubAlbumModel } from '@/pages/expand/models/ExpandDubAlbumModel.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import styles from './DubAlbumHeader.module.css'

const picture = (url: string | null): ReactNode => ImageUtils.fill(url, 'assets/images/ic_default_avatar.png')

const Author = ({ album }: { album: ExpandDubAlbumModel }) => (
  <span className={styles.author}>
    <span className={styles.photo}>{picture(album.headPhotoUrl)}</span>
    <span className={styles.line}>{album.authorName}</span>
  </span>
)

interface DubAlbumHeaderProps {
  album: ExpandDubAlbumModel
  onTapIntroduction: () => void
}

/** What an album is, above its videos. */
export const DubAlbumHeader = ({ album, onTapIntroduction }: DubAlbumHeaderProps) => (
  <div className={styles.header}>
    <span className={styles.cover}>{picture(album.coverPicture)}</span>
    <div className={styles.texts}>
      <h1 className={styles.name}>{album.name}</h1>
      <Author album={album} />
      {album.introduction && (
        <button type="button" className={styles.more} onClick={onTapIntroduction}>
          <span className={styles.line}>{album.introduction}</span>
          <img src="assets/images/icon_right_gray_18.png" alt="介绍" />
        </button>
      )}
    </div>
  </div>
)

interface DubAlbumIntroductionProps {
  album: ExpandDubAlbumModel
  onTap: () => void
}

/** All that is said about an album. */
export const DubAlbumIntroduction = ({ album, onTap }: DubAlbumIntroductionProps) => (
  <button type="button" className={styles.introduction} onClick={onTap}>
    <span className={styles.cover}>{picture(album.coverPicture)}</span>
    <strong className={styles.name}>{album.name}</strong>
    <Author album={album} />
    <span className={styles.text}>{album.introduction}</span>
  </button>
)
