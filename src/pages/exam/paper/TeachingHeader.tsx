import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { TeachingModel } from '../model/TeachingModel.ts'
import type { TeacherLearningProgressModel } from './model/TeacherLearningProgressModel.ts'
import styles from './TeachingHeader.module.css'

interface TeachingHeaderProps {
  teaching: TeachingModel
  progress: TeacherLearningProgressModel | null
}

const percent = (value: number | null | undefined) => (value == null ? '0%' : `${value.toFixed(1)}%`)

/** A teaching aid, and how far the pupil is with it. */
export function TeachingHeader({ teaching, progress }: TeachingHeaderProps) {
  return (
    <header className={styles.header}>
      <div className={styles.cover}>
        {ImageUtils.setNetWorkImage(teaching.mainPhoto, { width: '100%', height: '100%' })}
      </div>
      {teaching.validity && <p>{teaching.validity}</p>}
      <dl className={styles.figures}>
        <div>
          <dd>{percent(progress?.progress)}</dd>
          <dt>学习进度</dt>
        </div>
        <div>
          <dd>{percent(progress?.avgScoreRate)}</dd>
          <dt>平均得分率</dt>
        </div>
      </dl>
    </header>
  )
}
