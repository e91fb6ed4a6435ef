import { afterAwake } from '@/platform/afterAwake.ts'

/** Milliseconds that an `import()` may hold a pupil up. What comes later serves the next tap. */
export const codePatience = 30_000

/** What the promise gives; null when that takes more than so many milliseconds. */
export const inTime = <T>(promise: Promise<T>, limit: number): Promise<T | null> =>
  new Promise((resolve, reject) => {
    promise.then(resolve, reject).finally(afterAwake(limit, () => resolve(null)))
  })
