/** Milliseconds that an `import()` may hold a pupil up. What comes later is still of use. */
export const codePatience = 30_000

/** Milliseconds by which a timer is late that has slept with the phone. */
const slept = 2000
const parts = 10

/**
 * Runs the action after so many milliseconds, which begin anew when the phone has slept: on waking all timers fire at
 * once, before the answers that were about to arrive. Gives what ends the wait.
 */
export function afterAwake(time: number, action: () => void): () => void {
  const part = time / parts
  let waited = 0
  let before = performance.now()
  const timer = setInterval(() => {
    const passed = performance.now() - before
    before += passed
    waited = passed > part + slept ? 0 : waited + passed
    // Some are a little early.
    if (waited < time - part / 2) return
    clearInterval(timer)
    action()
  }, part)
  return () => clearInterval(timer)
}
