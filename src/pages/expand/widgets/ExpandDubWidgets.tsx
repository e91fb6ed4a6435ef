import type { ReactNode } from 'react'
import { HeadPhoto } from '@/common/widgets/HeadPhoto.tsx'
import type { ExpandDubWorksModel } from '@/pages/expand/models/ExpandDubWorksModel.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { argbToCss } from '@/toolkit/color.ts'
import { DubCover } from './DubCover.tsx'
import styles from './ExpandDubWidgets.module.css'

interface WorkCardProps {
  work: ExpandDubWorksModel
  background: number
  textScaleFactor?: number
  children: ReactNode
}

/** In design lengths. It goes with the width of the screen, also on a tablet. */
const height = 110

function WorkCard({ work, background, textScaleFactor = 1, children }: WorkCardProps) {
  const scale = ScaleEdgeInset.getScreenWidth() / ScaleEdgeInset.designSize.width
  const size = height * textScaleFactor * scale
  return (
    <div className={styles.card} style={{ height: size, background: argbToCss(background) }}>
      <span className={styles.cover} style={{ width: size * 1.3 }}>
        <DubCover {...work} />
      </span>
      <span className={styles.details}>
        <strong className={styles.title}>{work.materialName}</strong>
        {children}
      </span>
    </div>
  )
}

interface PublishedOptions {
  backgroundColor?: number
  textScaleFactor?: number
}

/** Pupils' dubs as rows of a list. What a tap does is up to the list. */
export class ExpandDubWidgets {
  /** With its maker, and how many like it. */
  static videoItemWidgetWithUserDetailAndLiked(
    work: ExpandDubWorksModel,
    { backgroundColor = 0xffffffff, textScaleFactor = 1 }: PublishedOptions = {},
  ): ReactNode {
    return (
      <WorkCard work={work} background={backgroundColor} textScaleFactor={textScaleFactor}>
        <span className={styles.pupil}>
          <HeadPhoto url={work.headPhotoUrl} />
          <span>{work.studentName}</span>
        </span>
        <span className={styles.likes}>
          <img src="assets/images/public/icon_点赞_gray.png" alt="赞" />
          {work.totalLikes ?? 0}
        </span>
      </WorkCard>
    )
  }

  /** With when it was made. */
  static videoItemWidgetWithDate(work: ExpandDubWorksModel): ReactNode {
    return (
      <WorkCard work={work} background={0xfff6f6f9}>
        <time className={styles.time}>{work.createAt ?? '----/--/-- --:--'}</time>
      </WorkCard>
    )
  }
}
