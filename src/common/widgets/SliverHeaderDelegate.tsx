import { type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { type BuildContext, useBuildContext } from '@/toolkit/BuildContext.ts'
import { scrollingBoxAround } from '@/toolkit/scrollingBoxAround.ts'
import styles from './SliverHeaderDelegate.module.css'

interface SliverHeaderDelegateProps {
  /** Heights in logical pixels. */
  maxExtent: number
  minExtent: number
  builder: (context: BuildContext, shrinkOffset: number, overlapsContent: boolean) => ReactNode
}

/**
 * A header among scrolled content that shrinks on its way out of view, and stays once it has its least height.
 * It stands directly in the content, beside the rows over which it stays.
 */
export function SliverHeaderDelegate({ maxExtent, minExtent, builder }: SliverHeaderDelegateProps) {
  const context = useBuildContext()
  const place = useRef<HTMLDivElement>(null)
  const [shrinkOffset, setShrinkOffset] = useState(0)
  const most = maxExtent - minExtent

  useLayoutEffect(() => {
    const header = place.current
    const box = header && scrollingBoxAround(header)
    if (!box) return
    const follow = () => {
      const hidden = box.getBoundingClientRect().top - header.getBoundingClientRect().top
      setShrinkOffset(Math.min(Math.max(0, hidden), most))
    }
    follow()
    box.addEventListener('scroll', follow, { passive: true })
    return () => box.removeEventListener('scroll', follow)
  }, [most])

  return (
    <div ref={place} className={styles.header} style={{ height: maxExtent, top: -most }}>
      <div className={styles.content} style={{ height: maxExtent - shrinkOffset }}>
        {builder(context, shrinkOffset, shrinkOffset === most)}
      </div>
    </div>
  )
}
