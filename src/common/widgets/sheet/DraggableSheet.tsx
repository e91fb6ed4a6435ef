import { type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import { watchSheetDrag } from '@/toolkit/watchSheetDrag.ts'
import styles from './DraggableSheet.module.css'
import { DraggableSheetController } from './DraggableSheetController.ts'

interface DraggableSheetProps {
  controller?: DraggableSheetController
  /** What the sheet holds. While it is null the sheet is not there, but its room stays free. */
  sheet: ReactNode
  /** Stays below what the sheet holds, and makes the sheet higher by itself. */
  footer?: ReactNode
  /** What lies above the sheet, such as a passage. */
  children: ReactNode
}

/** Parts of the available height. */
const [minSize, initialSize, maxSize] = [0.1, 0.3, 0.6]
/** On a short phone a part of its height would leave no room for an answer. In lengths of the design. */
const leastHeight = 200

/** For so many milliseconds of its speed the sheet glides on when the finger lets go. */
const glide = 150

/** Content above a sheet that is dragged between two heights. Each of the two scrolls by itself. */
export function DraggableSheet(props: DraggableSheetProps) {
  const { sheet, footer, children } = props
  const [ownController] = useState(() => new DraggableSheetController())
  const controller = props.controller ?? ownController
  const frame = useRef<HTMLDivElement>(null)
  const panel = useRef<HTMLElement>(null)
  const body = useRef<HTMLDivElement>(null)
  const content = useRef<HTMLDivElement>(null)

  // Placed by hand: the sheet moves with the finger, and nothing in it has to be drawn again for that.
  useLayoutEffect(() => {
    const [box, whole, bottom, inner] = [frame.current, panel.current, body.current, content.current]
    if (!box || !whole || !bottom || !inner) return
    let available = 0
    const place = (size: number, glides = false) => {
      const height = Math.round(Math.min(Math.max(size, minSize), maxSize) * available)
      box.classList.toggle(styles.gliding ?? '', glides)
      bottom.style.height = `${height}px`
      controller.moveTo(available && height / available, height)
    }
    const fit = () => {
      // The keyboard takes its room from the content above, not from the field in the sheet.
      if (available === 0 || ScreenMetrics.current.keyboard === 0) available = box.clientHeight
      place(controller.size || Math.max(initialSize, ScaleEdgeInset.vlSetWidth(leastHeight) / available))
    }
    fit()
    const sizes = new ResizeObserver(fit)
    sizes.observe(box)

    let from: { height: number; scrolled: number } | null = null
    const stopWatching = watchSheetDrag(whole, {
      // An open sheet scrolls its content instead.
      canDrag: down => down || controller.height < Math.round(maxSize * available),
      onDrag: way => {
        from ??= { height: bottom.offsetHeight, scrolled: inner.scrollTop }
        const height = from.height - way
        place(height / available)
        // What the sheet can't follow any more scrolls its content.
        inner.scrollTop = from.scrolled + Math.max(0, height - maxSize * available)
      },
      onRelease: speed => {
        from = null
        place((controller.height - speed * glide) / available, true)
      },
    })
    return () => {
      sizes.disconnect()
      stopWatching()
    }
  }, [controller])

  return (
    <div ref={frame} className={styles.frame}>
      <div className={styles.above}>{children}</div>
      <section ref={panel} className={styles.panel} hidden={sheet === null}>
        <div ref={body} className={`${styles.body} ${footer ? styles.lifted : ''}`}>
          <div className={styles.handle} />
          <div ref={content} className={styles.content}>
            {sheet}
          </div>
        </div>
        {footer}
      </section>
    </div>
  )
}
