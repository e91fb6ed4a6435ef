import { HeadPhoto } from '@/common/widgets/HeadPhoto.tsx'
import type { ExpandDubWorksModel } from '@/pages/expand/models/ExpandDubWorksModel.ts'
import styles from './DubRanking.module.css'

interface DubRankingProps {
  /** Null while they are not known. */
  works: readonly ExpandDubWorksModel[] | null
  onTap: (work: ExpandDubWorksModel) => void
}

const medals = [
  'assets/images/public/icon_排名_first_01.png',
  'assets/images/public/icon_排名_second_01.png',
  'assets/images/public/icon_排名_third_01.png',
]

/** The best dubs of a material. */
export function DubRanking({ works, onTap }: DubRankingProps) {
  return (
    <section className={styles.ranking}>
      <h2 className={styles.title}>优秀作品</h2>
      {works?.map((work, index) => (
        <button key={work.id} type="button" className={styles.row} onClick={() => onTap(work)}>
          <span className={styles.place}>
            {medals[index] ? <img src={medals[index]} alt={`第${index + 1}名`} /> : index + 1}
          </span>
          <HeadPhoto url={work.headPhotoUrl} />
          <span className={styles.pupil}>
            <span className={styles.name}>{work.studentName}</span>
            <span className={styles.likes}>
              <img src="assets/images/public/icon_点赞_gray.png" alt="赞" />
              {work.totalLikes ?? 0}
            </span>
          </span>
          <span className={styles.visit}>
            去围观
            <img src="assets/images/icon_right_gray_18.png" alt="" />
          </span>
        </button>
      ))}
      {works?.length === 0 && (
        <div className={styles.empty}>
          <img src="assets/images/public/icon_alert_scare_01.png" alt="" />
          暂无上榜作品~
        </div>
      )}
    </section>
  )
}
