import { type ReactNode, useEffect, useRef } from 'react'

interface Size {
  width: number
  height: number
}

interface MeasureSizeProps {
  /** One element. */
  children: ReactNode
  onChange: (size: Size) => void
}

/** Tells the size of its content, at first and whenever it has changed. */
export function MeasureSize({ children, onChange }: MeasureSizeProps) {
  const place = useRef<HTMLDivElement>(null)
  const tell = useRef(onChange)
  tell.current = onChange
  useEffect(() => {
    const content = place.current?.firstElementChild
    if (!(content instanceof HTMLElement)) return
    const observer = new ResizeObserver(([entry]) => {
      const box = entry?.borderBoxSize?.[0]
      tell.current({
        width: box?.inlineSize ?? content.offsetWidth,
        height: box?.blockSize ?? content.offsetHeight,
      })
    })
    observer.observe(content, { box: 'border-box' })
    return () => observer.disconnect()
  }, [])
  return (
    <div ref={place} style={{ display: 'contents' }}>
      {children}
    </div>
  )
}
