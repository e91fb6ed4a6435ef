import type { StudyVoucherModel } from '@/publicModel/StudyVoucherModel.ts'
import styles from './CardEnd.module.css'

/** Until when a study card is valid, or that it no longer is. */
export function CardEnd({ card }: { card: StudyVoucherModel }) {
  const day = card.vipExpireDateOnlyDate
  return (
    <p className={styles.end}>
      {day && `${day}到期`}
      {card.expireStatus !== false && <span className={styles.over}>已过期</span>}
    </p>
  )
}
