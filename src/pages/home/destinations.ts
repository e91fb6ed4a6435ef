import type { LoadScreen } from './exercises.ts'

/** The screens of other features that the home tab and messages lead to. Each feature adds its line. */
export interface Destinations {
  /** What the pupil has told us, and the answers. */
  feedbackList?: () => LoadScreen
  /** A contest, by its id. */
  event?: (id: string) => LoadScreen
}

export const destinations: Destinations = {}
