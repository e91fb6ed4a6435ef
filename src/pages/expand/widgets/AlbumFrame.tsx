import type { ReactNode } from 'react'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { useStatusBarIcons } from '@/toolkit/useStatusBarIcons.ts'
import styles from './AlbumFrame.module.css'

interface AlbumFrameProps {
  /** Fills the top of the page, blurred. */
  picture: string | null
  isCollected: boolean
  onCollect: () => void
  onBack: () => void
  /** Fills the rest of the page and scrolls by itself. */
  children: ReactNode
}

/** The dark page of an album. */
export function AlbumFrame({ picture, isCollected, onCollect, onBack, children }: AlbumFrameProps) {
  useStatusBarIcons('light')
  return (
    <div className={styles.page}>
      <div className={styles.ground}>{ImageUtils.fill(picture, 'assets/images/ic_default_avatar.png')}</div>
      <header className={styles.bar}>
        <button type="button" aria-label="返回" className={styles.back} onClick={onBack}>
          <img src="assets/images/public/icon_back_white.png" alt="" />
        </button>
        <button type="button" aria-pressed={isCollected} className={styles.collect} onClick={onCollect}>
          <img
            src={
              isCollected
                ? 'assets/images/public/icon_已收藏_white.png'
                : 'assets/images/public/icon_收藏.png'
            }
            alt=""
          />
          收藏
        </button>
      </header>
      <div className={styles.content}>{children}</div>
    </div>
  )
}
