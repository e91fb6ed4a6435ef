import { useEffect, useState } from 'react'
import type { SleepTimer } from './SleepTimer.ts'

/** What is left of the time, drawn anew each second. Null while no time runs. */
export function useSecondsLeft(timer: SleepTimer): number | null {
  const [, redraw] = useState(0)
  useEffect(() => {
    const ticking = setInterval(() => redraw(count => count + 1), 1000)
    return () => clearInterval(ticking)
  }, [])
  return timer.secondsLeft
}
