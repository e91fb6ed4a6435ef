/** Milliseconds by which a timer is late that has slept with the phone. */
const slept = 2000
const parts = 10

/**
 * Runs the action after so many milliseconds, which begin anew when the phone has slept: on waking all timers fire at
 * once, before the answers that were about to arrive. Gives what ends the wait.
 */
export function afterAwake(time: number, action: () => void): () => void {
  let left = parts
  let before = performance.now()
  const timer = setInterval(() => {
    const now = performance.now()
    left = now - before > time / parts + slept ? parts : left - 1
    before = now
    if (left > 0) return
    clearInterval(timer)
    action()
  }, time / parts)
  return () => clearInterval(timer)
}
