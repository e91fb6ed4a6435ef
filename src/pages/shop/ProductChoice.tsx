import { FormatUtil } from '@/common/utils/FormatUtil.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import styles from './ProductChoice.module.css'
import type { ShopProduct } from './ShopProduct.ts'

interface ProductChoiceProps {
  product: ShopProduct
  isChosen: boolean
  onTap: () => void
}

/** One study card on offer, with all that is said of it: a parent buys what stands here. */
export function ProductChoice({ product, isChosen, onTap }: ProductChoiceProps) {
  const { photo, name, remark, price } = product
  const picture = ImageUtils.fill(photo, 'assets/images/shop/study_card.png')
  return (
    <label className={`${styles.product} ${isChosen ? styles.chosen : ''}`}>
      <div className={styles.photo}>{picture}</div>
      <div className={styles.texts}>
        <h3 className={styles.name}>{name}</h3>
        {remark && <p className={styles.remark}>{remark}</p>}
        <p className={styles.price}>{FormatUtil.formatPrice(price ?? 0)}</p>
      </div>
      <input type="radio" name="product" checked={isChosen} className={styles.mark} onChange={onTap} />
    </label>
  )
}
