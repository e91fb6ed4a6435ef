import { type ReactNode, useLayoutEffect, useRef } from 'react'

interface TouchWatchProps {
  /** Runs after each letter and each tap. */
  onTouched: () => void
  className?: string | undefined
  children: ReactNode
}

/** Notices whatever the pupil does inside, so that no view in it has to tell. */
export function TouchWatch({ onTouched, className, children }: TouchWatchProps) {
  const area = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const listening = new AbortController()
    const options = { signal: listening.signal }
    area.current?.addEventListener('input', onTouched, options)
    area.current?.addEventListener('click', onTouched, options)
    return () => listening.abort()
  }, [onTouched])
  return (
    <div ref={area} className={className}>
      {children}
    </div>
  )
}
