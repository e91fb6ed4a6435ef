import styles from './RankBadge.module.css'

const medals = [
  'assets/images/events/ic_no1.png',
  'assets/images/events/ic_no2.png',
  'assets/images/events/ic_no3.png',
]

/** The place of an entry, in the corner of its cover. */
export function RankBadge({ rank }: { rank: number | null }) {
  if (rank === null || rank < 1) return null
  const medal = medals[rank - 1]
  if (medal) return <img src={medal} alt={`第${rank}名`} className={styles.medal} />
  return <span className={styles.number}>{rank}</span>
}
