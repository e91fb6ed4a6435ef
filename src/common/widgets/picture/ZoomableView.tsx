import { type ReactNode, useEffect, useRef } from 'react'
import styles from './ZoomableView.module.css'
import { ZoomGesture } from './ZoomGesture.ts'

interface ZoomableViewProps {
  /** Whether all of the content shows at first, or its whole width. */
  fit?: 'all' | 'width'
  /** The largest scale, as a multiple of the one at first, or of the one at which the content covers the view. */
  most?: { ofFirst: number } | { ofCover: number }
  /** After a moment, since a double tap zooms. */
  onTap?: () => void
  /** Takes its own size, like a picture. */
  children: ReactNode
}

/** Shows its content as large as the space allows; two fingers or a double tap enlarge it. */
export function ZoomableView({ fit = 'all', most = { ofFirst: 4 }, onTap, children }: ZoomableViewProps) {
  const box = useRef<HTMLDivElement>(null)
  const content = useRef<HTMLDivElement>(null)
  const latest = useRef({ fit, most, onTap })
  latest.current = { fit, most, onTap }
  useEffect(() => {
    if (!box.current || !content.current) return
    const [outer, inner] = [box.current, content.current]
    const gesture = new ZoomGesture(outer, inner, () => latest.current.onTap?.())
    const measure = () => {
      const size = { width: inner.offsetWidth, height: inner.offsetHeight }
      const room = { width: outer.clientWidth, height: outer.clientHeight }
      if (!size.width || !size.height || !room.width || !room.height) return
      const [across, along] = [room.width / size.width, room.height / size.height]
      const { fit, most } = latest.current
      const least = fit === 'width' ? across : Math.min(across, along)
      const largest = 'ofCover' in most ? most.ofCover * Math.max(across, along) : most.ofFirst * least
      gesture.begin({ box: room, content: size, least, most: largest })
    }
    const sizes = new ResizeObserver(measure)
    sizes.observe(outer)
    sizes.observe(inner)
    return () => {
      sizes.disconnect()
      gesture.dispose()
    }
  }, [])
  return (
    <div ref={box} className={styles.box}>
      <div ref={content} className={styles.content}>
        {children}
      </div>
    </div>
  )
}
