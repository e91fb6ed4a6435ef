import { useState } from 'react'
import { KeepAliveTabs } from '@/toolkit/KeepAliveTabs.tsx'
import type { Order, OrderKind } from './Order.ts'
import { OrderListItem } from './OrderListItem.tsx'
import styles from './OrderTabs.module.css'

const tabs: readonly [title: string, orderStateList: readonly number[]][] = [
  ['全部', [1, 2]],
  ['已付款', [2]],
  ['未付款', [1]],
]

/** Orders of one kind, filtered by what has been paid. */
export function OrderTabs<O extends Order>({ kind }: { kind: OrderKind<O> }) {
  const [current, setCurrent] = useState(0)
  return (
    <div className={styles.page}>
      <div role="tablist" className={styles.tabs}>
        {tabs.map(([title], index) => (
          <button
            key={title}
            type="button"
            role="tab"
            aria-selected={index === current}
            className={`${styles.tab} ${index === current ? styles.selected : ''}`}
            onClick={() => setCurrent(index)}
          >
            {title}
          </button>
        ))}
      </div>
      <div className={styles.lists}>
        <KeepAliveTabs
          current={current}
          pages={tabs.map(([, states]) => new OrderListItem(kind, states).toElement())}
        />
      </div>
    </div>
  )
}
