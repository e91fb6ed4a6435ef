import { type ReactNode, useEffect, useRef } from 'react'
import { watchSheetDrag } from '@/toolkit/watchSheetDrag.ts'
import styles from './SheetFrame.module.css'

interface SheetFrameProps {
  /** Stands above the content with a cross beside it. */
  title?: string
  /** Takes the place of the title. */
  header?: ReactNode
  /** Stays below the content. */
  footer?: ReactNode
  /** What the cross does, and a drag downwards. Null while the sheet has to stay. */
  onClose: (() => void) | null
  children: ReactNode
}

/** A finger that lets go faster than this, in pixels a millisecond, throws the sheet away. */
const throwSpeed = 0.4

/** The shape of a sheet from the bottom: as high as its content, which scrolls where the screen ends. */
export function SheetFrame({ title, header, footer, onClose, children }: SheetFrameProps) {
  const sheet = useRef<HTMLElement>(null)
  const latest = useRef(onClose)
  latest.current = onClose
  useEffect(() => {
    const element = sheet.current
    if (!element) return
    let way = 0
    const place = (to: number, transition: string) => {
      way = Math.max(0, to)
      element.style.transition = transition
      element.style.transform = way ? `translateY(${way}px)` : ''
    }
    return watchSheetDrag(element, {
      canDrag: down => down && latest.current !== null,
      onDrag: to => place(to, ''),
      onRelease: speed => {
        const isThrown = speed > throwSpeed || (speed >= 0 && way > element.clientHeight / 4)
        if (isThrown && latest.current) latest.current()
        else place(0, 'transform 200ms ease-out')
      },
    })
  }, [])
  return (
    <section ref={sheet} className={styles.sheet}>
      {header}
      {title && (
        <header className={styles.header}>
          <h2 className={styles.title}>{title}</h2>
          <button
            type="button"
            aria-label="关闭"
            className={styles.close}
            disabled={!onClose}
            onClick={() => onClose?.()}
          >
            <img src="assets/images/public/icon_delete_gray_60.png" alt="" />
          </button>
        </header>
      )}
      <div className={styles.content}>{children}</div>
      {footer}
    </section>
  )
}
