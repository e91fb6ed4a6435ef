import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { NetworkPicture } from '@/plugins/base_ui/widgets/image/NetworkPicture.tsx'
import type { ExamModuleModel } from '../model/ExamModuleModel.ts'
import type { TeachingModel } from '../model/TeachingModel.ts'
import styles from './ExamTiles.module.css'

interface EntryCardProps {
  picture: string
  title: string
  subtitle: string
  onTap: () => void
}

/** One of two large ways on, side by side. */
export const EntryCard = ({ picture, title, subtitle, onTap }: EntryCardProps) => (
  <button type="button" className={styles.entry} onClick={onTap}>
    <img src={picture} alt="" className={styles.ground} />
    <b>{title}</b>
    <span>{subtitle}</span>
  </button>
)

/** A kind of questions. */
export const QuestionTile = ({ module, onTap }: { module: ExamModuleModel; onTap: () => void }) => (
  <button type="button" className={styles.tile} onClick={onTap}>
    <span className={`${styles.cover} ${styles.question}`}>
      {module.mainPhoto && (
        <NetworkPicture
          url={module.mainPhoto}
          placeholder={null}
          show={address => <img src={address} alt="" />}
        />
      )}
    </span>
    <b className={styles.title}>{module.name}</b>
  </button>
)

export const TeachingTile = ({ teaching, onTap }: { teaching: TeachingModel; onTap: () => void }) => (
  <button type="button" className={styles.tile} onClick={onTap}>
    <span className={styles.cover}>
      {ImageUtils.setNetWorkImage(teaching.mainPhoto, { width: '100%', height: '100%' })}
    </span>
    <span className={styles.name}>{teaching.name}</span>
  </button>
)

/** Leads to more teaching aids. */
export const AddTile = ({ onTap }: { onTap: () => void }) => (
  <button type="button" className={styles.tile} onClick={onTap}>
    <span className={styles.cover}>
      <span className={styles.add}>
        <img src="assets/images/添加教辅.png" alt="" />
        添加教辅
      </span>
    </span>
  </button>
)
