import { VLDouble } from '@/plugins/base_kit/base/extension/VLDouble.ts'

/** What the parts bring together. One decimal: sums of such numbers are not exact. */
export const sumOf = <T>(parts: readonly T[] | null, value: (part: T) => number): number =>
  VLDouble.vlFixed((parts ?? []).reduce((sum, part) => sum + value(part), 0))

/** A whole percentage; 0 of nothing. */
export const percentOf = (part: number, whole: number): number =>
  whole === 0 ? 0 : Math.round((part / whole) * 100)
