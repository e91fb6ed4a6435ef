import { argbToCss } from '@/toolkit/color.ts'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { Scaffold, type ScaffoldProps } from '@/toolkit/Scaffold.tsx'
import styles from './PicturePage.module.css'

interface PicturePageProps extends ScaffoldProps {
  /** Lies across the top, behind the app bar and the content. */
  picture: string
}

/** The frame of a page with a picture at its top. */
export function PicturePage({ picture, background = 0xffffffff, ...frame }: PicturePageProps) {
  return (
    <div className={styles.page} style={{ background: argbToCss(background) }}>
      <InlinePicture src={picture} className={styles.picture} />
      <Scaffold background={0} {...frame} />
    </div>
  )
}
