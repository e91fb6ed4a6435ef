import { type ReactNode, useEffect, useState } from 'react'

/** How long after a tap its echo may come, in milliseconds. */
const echoTime = 400

/**
 * Around a control that takes the place of another one on the same screen. The second tap of a double tap was meant for
 * the one before, so it does nothing. Needs a key that changes with what the control does.
 */
export function EchoGuard({ children }: { children: ReactNode }) {
  const [isOver, setIsOver] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setIsOver(true), echoTime)
    return () => clearTimeout(timer)
  }, [])
  return <div style={{ display: 'contents', pointerEvents: isOver ? undefined : 'none' }}>{children}</div>
}
