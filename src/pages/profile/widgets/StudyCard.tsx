import type { StudyVoucherModel } from '@/publicModel/StudyVoucherModel.ts'
import styles from './StudyCard.module.css'

interface StudyCardProps {
  card: StudyVoucherModel | null
  onBuy: () => void
  onOrders: () => void
  onCards: () => void
}

/** The pupil's study card with the way to a new one, and what they have bought. */
export function StudyCard({ card, onBuy, onOrders, onCards }: StudyCardProps) {
  const [title, action, note] = card
    ? [card.productShortName ?? '', '立即续费 ›', `${card.vipExpireDateOnlyDate}到期`]
    : ['开通VELMO英语会员', '立即开通 ›', '解锁专属学习资源']
  return (
    <section className={styles.card}>
      <button type="button" className={styles.head} onClick={onBuy}>
        <img src="assets/images/profile/我的_学习卡_背景.png" alt="" />
        <strong className={styles.title}>{title}</strong>
        <span className={styles.action}>
          <strong>{action}</strong>
          <span>{note}</span>
        </span>
      </button>
      <div className={styles.functions}>
        <button type="button" onClick={onOrders}>
          <img src="assets/images/profile/我的_订单.png" alt="" />
          我的订单
        </button>
        <button type="button" onClick={onCards}>
          <img src="assets/images/profile/我的_学习卡.png" alt="" />
          我的学习卡
        </button>
      </div>
    </section>
  )
}
