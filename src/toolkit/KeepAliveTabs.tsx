import { type ReactNode, useState } from 'react'
import styles from './KeepAliveTabs.module.css'
import { TabScope } from './TabScope.tsx'

interface KeepAliveTabsProps {
  current: number
  pages: readonly ReactNode[]
}

/** Shows one page of several. A page is made when it is first shown, and from then on keeps its state. */
export function KeepAliveTabs({ current, pages }: KeepAliveTabsProps) {
  const [made, setMade] = useState<ReadonlySet<number>>(new Set([current]))
  if (!made.has(current)) setMade(new Set(made).add(current))
  return pages.map((page, index) =>
    made.has(index) ? (
      <div
        key={index}
        className={`${styles.page} ${index === current ? '' : styles.hidden}`}
        inert={index !== current}
      >
        <TabScope isChosen={index === current}>{page}</TabScope>
      </div>
    ) : null,
  )
}
