import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react'
import { NearWatch } from '@/toolkit/NearWatch.ts'
import styles from './MonthPager.module.css'

interface MonthPagerProps {
  /** Its children are the months. */
  box: RefObject<HTMLDivElement | null>
  months: readonly Date[]
  buildMonth: (month: Date) => ReactNode
  /** Another month lies in the middle of the view. */
  onMonthChanged: (month: Date) => void
}

/** One month below the other, at each of which scrolling comes to rest. */
export function MonthPager({ box, months, buildMonth, onMonthChanged }: MonthPagerProps) {
  const [watch] = useState(() => new NearWatch())
  const tell = useRef(onMonthChanged)
  tell.current = onMonthChanged
  useEffect(() => {
    const root = box.current
    if (!root) return
    const places = [...root.children]
    const observer = new IntersectionObserver(
      entries => {
        const middle = entries.find(({ isIntersecting }) => isIntersecting)
        const month = middle && months[places.indexOf(middle.target)]
        if (month) tell.current(month)
      },
      { root, rootMargin: '-50% 0px' },
    )
    for (const place of places) observer.observe(place)
    return () => observer.disconnect()
  }, [box, months])
  return (
    <div ref={box} className={styles.box}>
      {months.map((month, index) => (
        <MonthPlace key={month.getTime()} isFirst={index === 0} watch={watch}>
          {buildMonth(month)}
        </MonthPlace>
      ))}
    </div>
  )
}

interface MonthPlaceProps {
  isFirst: boolean
  watch: NearWatch
  children: ReactNode
}

/** A month is made when it comes near the view, and stays. */
function MonthPlace({ isFirst, watch, children }: MonthPlaceProps) {
  const [isMade, setIsMade] = useState(isFirst)
  const place = useRef<HTMLElement>(null)
  useEffect(() => {
    if (place.current && !isMade) return watch.watch(place.current, near => near && setIsMade(true))
  }, [isMade, watch])
  return (
    <section ref={place} className={styles.month}>
      {isMade && children}
    </section>
  )
}
