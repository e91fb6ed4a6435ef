import { useEffect, useRef } from 'react'
import type { WrittenLibModel } from '../model/WrittenLibModel.ts'
import styles from './LibStrip.module.css'

interface LibStripProps {
  libs: readonly WrittenLibModel[]
  current: WrittenLibModel | null
  onTap: (position: number) => void
}

/** The numbers of the libs of a question: which is being answered, and which are done. */
export function LibStrip({ libs, current, onTap }: LibStripProps) {
  const chosen = useRef<HTMLButtonElement>(null)
  useEffect(() => {
    const strip = chosen.current?.parentElement
    if (!strip || !chosen.current) return
    const { offsetLeft, offsetWidth } = chosen.current
    strip.scrollTo({ left: offsetLeft + offsetWidth / 2 - strip.clientWidth / 2, behavior: 'smooth' })
  }, [current])
  return (
    <div className={styles.strip}>
      {libs.map((lib, position) => (
        <button
          key={position}
          ref={lib === current ? chosen : null}
          type="button"
          className={`${styles.chip} ${lib.isFinished ? styles.done : ''} ${lib === current ? styles.current : ''}`}
          aria-current={lib === current}
          onClick={() => onTap(position)}
        >
          {lib.index}
        </button>
      ))}
    </div>
  )
}
