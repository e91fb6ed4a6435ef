import type { CourseCatalogModel } from './CourseCatalogModel.ts'

/** How far a lesson was watched. */
interface Progress {
  completed: boolean
  lastPlayedAtMs: number
}

const compareTexts = (one: string, other: string) => (one < other ? -1 : one > other ? 1 : 0)

/** By their place in the catalogue. */
export const compareLessons = (one: CourseCatalogModel, other: CourseCatalogModel): number =>
  one.seq - other.seq || compareTexts(one.id, other.id)

/** First what the pupil has begun, the latest on top, then what is new, and last what they have seen to its end. */
export function sortLessons(
  lessons: readonly CourseCatalogModel[],
  progresses: ReadonlyMap<string, Progress>,
): CourseCatalogModel[] {
  const groupOf = (progress: Progress | undefined) => (progress ? (progress.completed ? 2 : 0) : 1)
  return [...lessons].sort((one, other) => {
    const [mine, others] = [one, other].map(({ id }) => progresses.get(id.trim()))
    const group = groupOf(mine)
    if (group !== groupOf(others)) return group - groupOf(others)
    const later = group === 0 ? (others?.lastPlayedAtMs ?? 0) - (mine?.lastPlayedAtMs ?? 0) : 0
    return later || compareLessons(one, other)
  })
}
