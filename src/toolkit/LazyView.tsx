import { type ReactNode, useCallback, useLayoutEffect, useState } from 'react'
import { afterAwake, codePatience } from '@/platform/afterAwake.ts'
import { CentredSpinner } from './CentredSpinner.tsx'

interface LazyViewProps {
  /** Brings the code of the view and makes it. Keep the function the same from one build to the next. */
  load: () => Promise<ReactNode>
  errorView: (retry: () => void) => ReactNode
}

/** A view whose code is fetched when it is first shown. */
export function LazyView({ load, errorView }: LazyViewProps) {
  const [view, setView] = useState<ReactNode>(<CentredSpinner />)
  const start = useCallback(() => {
    let left = false
    const show = (next: ReactNode) => {
      if (!left) setView(next)
    }
    const retry = () => {
      setView(<CentredSpinner />)
      start()
    }
    const fail = () => show(errorView(retry))
    // Code that comes later still takes its place.
    const endLimit = afterAwake(codePatience, fail)
    load().then(show, fail).finally(endLimit)
    return () => {
      left = true
      endLimit()
    }
  }, [load, errorView])
  // Before anything is painted: code that is there already often comes before the spinner shows.
  useLayoutEffect(start, [start])
  return view
}
