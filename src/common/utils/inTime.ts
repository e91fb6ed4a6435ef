import { afterAwake } from '@/platform/afterAwake.ts'

/** What the promise gives; null when that takes more than so many milliseconds. */
export const inTime = <T>(promise: Promise<T>, limit: number): Promise<T | null> =>
  new Promise((resolve, reject) => {
    promise.then(resolve, reject).finally(afterAwake(limit, () => resolve(null)))
  })
