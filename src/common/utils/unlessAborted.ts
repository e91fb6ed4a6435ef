/** What the promise gives; null as soon as nobody waits for it any more. */
export async function unlessAborted<T>(promise: Promise<T>, signal: AbortSignal): Promise<T | null> {
  if (signal.aborted) return null
  let end = () => {}
  const aborted = new Promise<null>(resolve => {
    end = () => resolve(null)
    signal.addEventListener('abort', end)
  })
  try {
    return await Promise.race([promise, aborted])
  } finally {
    signal.removeEventListener('abort', end)
  }
}
