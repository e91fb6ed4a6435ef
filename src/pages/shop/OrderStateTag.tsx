import { argbToCss } from '@/toolkit/color.ts'
import styles from './OrderStateTag.module.css'

const grey = 0xff999999
const green = 0xff51c419

const looks = new Map<number | null, [label: string, color: number]>([
  [0, ['已删除', grey]],
  [1, ['未付款', 0xffff6b6b]],
  [2, ['已付款', green]],
  [3, ['已取消', grey]],
  [4, ['非法支付', grey]],
  [5, ['已退款', 0xffffa500]],
  [20, ['正常', green]],
])

/** How far an order is. */
export function OrderStateTag({ state }: { state: number | null }) {
  const [label, color] = looks.get(state) ?? ['未知', grey]
  return (
    <span
      className={styles.tag}
      style={{ color: argbToCss(color), background: argbToCss((color & 0xffffff) | 0x1a000000) }}
    >
      {label}
    </span>
  )
}
