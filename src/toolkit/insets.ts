import type { Insets } from './ScreenMetrics.ts'

/** Insets as the value of a CSS padding or margin. */
export const insetsToCss = ({ top, right, bottom, left }: Insets): string =>
  `${top}px ${right}px ${bottom}px ${left}px`
