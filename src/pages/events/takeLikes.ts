import type { EventsWorksModel } from './models/EventsWorksModel.ts'

/** Copies the likes of an entry into the lists that show it too. Answers whether any does. */
export function takeLikes(
  { id, totalLikes, likesFlag }: EventsWorksModel,
  ...lists: (readonly EventsWorksModel[] | null)[]
): boolean {
  const shown = lists.map(list => list?.find(work => work.id === id)).filter(work => work !== undefined)
  for (const work of shown) Object.assign(work, { totalLikes, likesFlag })
  return shown.length > 0
}
