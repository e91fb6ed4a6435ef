import type { UserData } from '@/publicModel/UserData.ts'
import styles from './StudyCard.module.css'

interface StudyCardProps {
  user: UserData | null
  onBuy: () => void
  onOrders: () => void
  onCards: () => void
}

/** Nobody is told to buy a card while the server has not said whether they have one. */
function textsFor(user: UserData | null) {
  const card = user?.lastVoucher
  if (card) return [card.productShortName ?? '', '立即续费 ›', `${card.vipExpireDateOnlyDate}到期`]
  const isKnown = !user || user.hasNoCard
  return isKnown ? ['开通VELMO英语会员', '立即开通 ›', '解锁专属学习资源'] : ['VELMO英语会员']
}

/** The pupil's study card with the way to a new one, and what they have bought. */
export function StudyCard({ user, onBuy, onOrders, onCards }: StudyCardProps) {
  const [title, action, note] = textsFor(user)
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
