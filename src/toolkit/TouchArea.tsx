import { type ReactNode, useEffect, useRef } from 'react'

interface TouchAreaProps {
  className: string | undefined
  onTouchStart?: (event: TouchEvent) => void
  onTouchMove?: (event: TouchEvent) => void
  onTouchEnd?: (event: TouchEvent) => void
  children: ReactNode
}

/** Hears of fingers on its content, which scrolls without waiting for the listener. */
export function TouchArea({ className, children, ...handlers }: TouchAreaProps) {
  const box = useRef<HTMLDivElement>(null)
  const latest = useRef(handlers)
  latest.current = handlers
  useEffect(() => {
    const listening = new AbortController()
    const options = { passive: true, signal: listening.signal }
    box.current?.addEventListener('touchstart', event => latest.current.onTouchStart?.(event), options)
    box.current?.addEventListener('touchmove', event => latest.current.onTouchMove?.(event), options)
    box.current?.addEventListener('touchend', event => latest.current.onTouchEnd?.(event), options)
    return () => listening.abort()
  }, [])
  return (
    <div ref={box} className={className}>
      {children}
    </div>
  )
}
