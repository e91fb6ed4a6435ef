import styles from './ReplaceWarning.module.css'

interface ReplaceWarningProps {
  /** How the entry is spoken of that would go. */
  entry: string
  totalLikes: number | null
  /** Null for an entry without a place. */
  rank: number | null
  /** What the pupil is about to do. */
  action: string
}

/** What becomes of the pupil's entry when another one takes its place. */
export const ReplaceWarning = ({ entry, totalLikes, rank, action }: ReplaceWarningProps) => (
  <>
    {entry}已收获<b className={styles.mark}>{totalLikes ?? 0}个</b>点赞，{action}
    后会直接覆盖原作品，点赞与排名
    <b className={rank === null ? styles.noRank : styles.mark}>（当前排名: {rank ?? '未上榜'}）</b>
    将重新计算。
    <br />
    确认是否{action}？
  </>
)
