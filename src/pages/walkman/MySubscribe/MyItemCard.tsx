import { DateUtil } from '@/common/utils/data/DateUtil.ts'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import { AlbumCover } from '../widget/AlbumCover.tsx'
import { CoverCard } from '../widget/CoverCard.tsx'
import styles from './MyItemCard.module.css'

export interface MyItemCardProps {
  cover: string | null
  title: string | null
  playNum: number | null
  /** What else there is to count. */
  figure: { icon: string; text: string }
  /** Since when the pupil has it, and the word before that. */
  since: { label: string; time: string | null }
  onTap: () => void
  onEdit: () => void
}

/** An album or a material that the pupil has kept. */
export function MyItemCard({ cover, title, playNum, figure, since, onTap, onEdit }: MyItemCardProps) {
  const date = DateUtil.transformDateString(since.time, { transformDateFormat: 'yyyy年MM月dd日' })
  const edit = (
    <button type="button" aria-label="编辑" className={styles.edit} onClick={onEdit}>
      <img src="assets/images/walkman/编辑.png" alt="" />
    </button>
  )
  return (
    <CoverCard
      cover={<AlbumCover picture={cover} />}
      title={title}
      foot={date && since.label + date}
      onTap={onTap}
      action={edit}
    >
      <span className={styles.figures}>
        <img src="assets/images/walkman/播放数.png" alt="播放" />
        {StringUtils.unitConversion(Math.trunc(playNum ?? 0))}
        <img src={figure.icon} alt="" className={styles.next} />
        {figure.text}
      </span>
    </CoverCard>
  )
}
