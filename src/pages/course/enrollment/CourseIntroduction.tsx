import type { ReactNode } from 'react'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { NetworkPicture } from '@/plugins/base_ui/widgets/image/NetworkPicture.tsx'
import { useStatusBarIcons } from '@/toolkit/useStatusBarIcons.ts'
import type { CourseDetailModel } from '../model/CourseDetailModel.ts'
import styles from './CourseIntroduction.module.css'

interface CourseIntroductionProps {
  course: CourseDetailModel
  onBack: () => void
  /** Float over the picture, and stand below it. */
  assistant: ReactNode
  bottomBar: ReactNode
}

/** The long picture that introduces a course. Until it is there, and where there is none, the cover does. */
export function CourseIntroduction({ course, onBack, assistant, bottomBar }: CourseIntroductionProps) {
  useStatusBarIcons('dark')
  const { name, coverUrl, detailUrl } = course
  const cover = (
    <div className={styles.plain}>
      <div className={styles.cover}>{ImageUtils.fill(coverUrl)}</div>
      <h1 className={styles.name}>{name}</h1>
    </div>
  )
  return (
    <div className={styles.page}>
      <div className={styles.main}>
        <div className={styles.scroll}>
          {detailUrl.includes('http') ? (
            <NetworkPicture
              url={detailUrl}
              placeholder={cover}
              show={address => <img src={address} alt={name} className={styles.picture} />}
            />
          ) : (
            cover
          )}
        </div>
        <button type="button" aria-label="返回" className={styles.back} onClick={onBack}>
          <img src="assets/images/public/icon_back_black.png" alt="" />
        </button>
        {assistant}
      </div>
      {bottomBar}
    </div>
  )
}
