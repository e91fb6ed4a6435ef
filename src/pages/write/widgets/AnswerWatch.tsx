import { type ReactNode, useEffect, useRef } from 'react'

interface AnswerWatchProps {
  /** Runs after each letter and each tap. */
  onTouched: () => void
  children: ReactNode
}

/** Notices whatever the pupil does on the pages of a paper, so that no view has to tell of it. */
export function AnswerWatch({ onTouched, children }: AnswerWatchProps) {
  const area = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const listening = new AbortController()
    const options = { signal: listening.signal }
    area.current?.addEventListener('input', onTouched, options)
    area.current?.addEventListener('click', onTouched, options)
    return () => listening.abort()
  }, [onTouched])
  return (
    <div ref={area} style={{ height: '100%' }}>
      {children}
    </div>
  )
}
