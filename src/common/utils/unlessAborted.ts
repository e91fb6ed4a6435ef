import { untilAborted } from './untilAborted.ts'

/** What the promise gives; null as soon as nobody waits for it any more. */
export async function unlessAborted<T>(promise: Promise<T>, signal: AbortSignal): Promise<T | null> {
  try {
    return await untilAborted(promise, signal)
  } catch (error) {
    if (signal.aborted) return null
    throw error
  }
}
