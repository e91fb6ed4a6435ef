import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { scrollingBoxAround } from '@/toolkit/scrollingBoxAround.ts'
import styles from './FloatingHeader.module.css'

interface FloatingHeaderProps {
  /** Its upper part, in logical pixels, which gives way while the content moves up. The rest stays. */
  foldingHeight: number
  height: number
  children: ReactNode
}

/**
 * A header among scrolled content that folds away on the way down the list, and is there again on the way up. It stands
 * directly in the content, before the rows over which it stays.
 */
export function FloatingHeader({ foldingHeight, height, children }: FloatingHeaderProps) {
  const place = useRef<HTMLDivElement>(null)
  const header = useRef<HTMLDivElement>(null)

  // The browser moves the header with the content, between the two ends of its way. Only where the finger turns, its
  // place among the content is set anew, to where it is seen then.
  useLayoutEffect(() => {
    const box = place.current && scrollingBoxAround(place.current)
    if (!box) return
    let last = box.scrollTop
    let wasDown = false
    const follow = () => {
      const isDown = box.scrollTop > last
      last = box.scrollTop
      if (isDown === wasDown || !header.current || !place.current) return
      wasDown = isDown
      const seen = header.current.getBoundingClientRect().top - box.getBoundingClientRect().top
      place.current.style.height = `${Math.max(0, last + seen)}px`
    }
    box.addEventListener('scroll', follow, { passive: true })
    return () => box.removeEventListener('scroll', follow)
  }, [])

  return (
    <>
      <div style={{ height }} />
      <div className={styles.layer}>
        <div ref={place} />
        <div
          ref={header}
          className={styles.header}
          style={{ height, top: -foldingHeight, bottom: `calc(100% - ${height}px)` }}
        >
          {children}
        </div>
      </div>
    </>
  )
}
