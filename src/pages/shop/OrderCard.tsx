import { FormatUtil } from '@/common/utils/FormatUtil.ts'
import type { Order } from './Order.ts'
import styles from './OrderCard.module.css'
import { OrderStateTag } from './OrderStateTag.tsx'
import { orderTimeText } from './orderTimeText.ts'

interface OrderCardProps {
  order: Order
  onTap: (() => void) | null
}

export function OrderCard({ order, onTap }: OrderCardProps) {
  const { createAt, orderState, productName, orderSequence, amount } = order
  const Card = onTap ? 'button' : 'article'
  return (
    <Card className={styles.card} {...(onTap && { type: 'button', onClick: onTap })}>
      <div className={styles.row}>
        <img src="assets/images/public/icon_time.png" alt="" className={styles.clock} />
        <time className={styles.time}>{orderTimeText(createAt)}</time>
        <OrderStateTag state={orderState} />
      </div>
      <h2 className={styles.name}>{productName}</h2>
      <dl className={styles.facts}>
        <div>
          <dt>订单号</dt>
          <dd className={styles.number}>{orderSequence}</dd>
        </div>
        <div className={styles.right}>
          <dt>订单金额</dt>
          <dd className={styles.amount}>{FormatUtil.formatPrice(amount ?? 0)}</dd>
        </div>
      </dl>
    </Card>
  )
}
