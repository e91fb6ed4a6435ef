import { argbToCss } from '@/toolkit/color.ts'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { Scaffold, type ScaffoldProps } from '@/toolkit/Scaffold.tsx'
import styles from './PicturePage.module.css'

interface PicturePageProps extends ScaffoldProps {
  /** Lies across the top, behind the app bar and the content. */
  picture: string
  /** For content that scrolls: it fades into the picture as it passes under the app bar. */
  fades?: boolean
}

/** The frame of a page with a picture at its top. */
export function PicturePage(props: PicturePageProps) {
  const { picture, background = 0xffffffff, fades = false, appBar, ...frame } = props
  const head = fades ? (
    <div className={styles.head}>
      {appBar}
      <div className={styles.fade}>
        <InlinePicture src={picture} className={styles.picture} />
      </div>
    </div>
  ) : (
    appBar
  )
  return (
    <div className={styles.page} style={{ background: argbToCss(background) }}>
      <InlinePicture src={picture} className={styles.picture} />
      <Scaffold background={0} appBar={head} {...frame} />
    </div>
  )
}
