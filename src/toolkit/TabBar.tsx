import { type CSSProperties, type ReactNode, useLayoutEffect, useRef } from 'react'
import styles from './TabBar.module.css'
import type { TabController } from './TabController.ts'
import { useLatest } from './useLatest.ts'

interface TabBarProps {
  controller: TabController
  tabs: readonly ReactNode[]
  /** Also for a tap on the selected tab. */
  onTap?: (index: number) => void
  /** Marks the selected tab, whose middle it finds by itself. */
  indicator?: ReactNode
  labelStyle?: CSSProperties
  unselectedLabelStyle?: CSSProperties
}

/** A row of tabs that scrolls sideways when it is too long. */
export function TabBar(props: TabBarProps) {
  const { controller, tabs, onTap, indicator, labelStyle, unselectedLabelStyle } = props
  const index = useLatest(controller.selected)
  const bar = useRef<HTMLDivElement>(null)
  const mark = useRef<HTMLDivElement>(null)

  useLayoutEffect(() => {
    const row = bar.current
    if (!row) return
    let last: number | null = null
    const place = () => {
      const tab = row.querySelector<HTMLElement>('[aria-selected=true]')
      if (!tab) return
      const middle = tab.offsetLeft + tab.offsetWidth / 2
      if (middle === last) return
      const duration = last === null ? controller.duration : 0
      last = middle
      const left = middle - row.clientWidth / 2
      const isScrolled = row.scrollWidth > row.clientWidth
      if (mark.current) {
        mark.current.style.transition = `transform ${duration}ms ease-out`
        mark.current.style.transform = `translateX(${middle}px)`
      }
      if (isScrolled) row.scrollTo({ left, behavior: duration ? 'smooth' : 'auto' })
    }
    // Also tells the first sizes, when the browser has them: asking for them earlier costs it a layout more.
    // Later they change with the screen and its fonts.
    const observer = new ResizeObserver(place)
    for (const tab of row.children) observer.observe(tab)
    return () => observer.disconnect()
  }, [controller, index, tabs.length])

  const select = (tab: number) => {
    controller.animateTo(tab)
    onTap?.(tab)
  }
  return (
    <div ref={bar} role="tablist" className={styles.bar}>
      {tabs.map((tab, each) => (
        <button
          key={each}
          type="button"
          role="tab"
          aria-selected={each === index}
          className={`${styles.tab} ${each === index ? styles.selected : ''}`}
          style={each === index ? labelStyle : unselectedLabelStyle}
          onClick={() => select(each)}
        >
          {tab}
        </button>
      ))}
      <div ref={mark} className={styles.mark}>
        {indicator}
      </div>
    </div>
  )
}
