import { type ReactNode, type UIEvent, useEffect, useRef, useState } from 'react'
import type { BehaviorSubject } from 'rxjs'
import { useLatest } from '@/toolkit/useLatest.ts'
import styles from './FoldingHeader.module.css'

interface FoldingHeaderProps {
  header: ReactNode
  /** A change of it brings the header back. */
  unfoldsFor: BehaviorSubject<number>
  /** Fills the rest of the height, and has lists that scroll by themselves. */
  children: ReactNode
}

/** A header that makes room while a list below it is read, and is back at the top of the list. */
export function FoldingHeader({ header, unfoldsFor, children }: FoldingHeaderProps) {
  const [isFolded, setFolded] = useState(false)
  const place = useRef<HTMLDivElement>(null)
  const reason = useLatest(unfoldsFor)
  useEffect(() => setFolded(false), [reason])

  const follow = ({ target }: UIEvent) => {
    if (!(target instanceof Element)) return
    const { scrollTop, scrollHeight, clientHeight, scrollWidth, clientWidth } = target
    // A row of tabs.
    if (scrollWidth > clientWidth) return
    const height = place.current?.scrollHeight ?? 0
    // A list that fits once the header has gone would bring it back at once.
    const isLong = scrollHeight - clientHeight > height + 20
    if (scrollTop <= 0) setFolded(false)
    else if (isLong && scrollTop > 10) setFolded(true)
  }
  return (
    <div className={styles.box} onScrollCapture={follow}>
      <div className={`${styles.header} ${isFolded ? styles.folded : ''}`} inert={isFolded}>
        <div ref={place}>{header}</div>
      </div>
      <div className={styles.content}>{children}</div>
    </div>
  )
}
