import type { Browser } from 'playwright-core'

export interface Figure {
  name: string
  value: number
  unit: string
  /** The most that it should be. */
  aim?: number
}

/** One measurement in a file of its own, listed in `bench.ts`. */
export type Measure = (browser: Browser) => Promise<Figure[]>

export function median(values: readonly number[]): number {
  const sorted = values.toSorted((one, other) => one - other)
  const middle = sorted.length / 2
  return ((sorted[Math.floor(middle)] ?? 0) + (sorted[Math.ceil(middle) - 1] ?? 0)) / 2
}
