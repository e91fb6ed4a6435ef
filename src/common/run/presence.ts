import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'

/** Milliseconds without a touch on this device. */
const rests = {
  /** In less nobody hands anything in from another device. */
  short: 5000,
  /** The pupil may well have done so. */
  long: 120_000,
}
type Rest = keyof typeof rests

let usedAt = Date.now()
/** When the last rest of each kind has ended. */
const ends: Record<Rest, number> = { short: 0, long: 0 }
/** When the server has told how far the pupil is, by what was told of. */
const loads = new Map<string, number>()

/** The pupil is at this device. Touches tell so by themselves, the phone's own buttons do not. */
export function noteUse(): void {
  const now = Date.now()
  for (const rest of ['short', 'long'] as const) if (now - usedAt > rests[rest]) ends[rest] = now
  usedAt = now
}
// A screen reader clicks without a finger.
for (const type of ['pointerdown', 'click', 'input'])
  document.addEventListener(type, noteUse, { capture: true, passive: true })
// Who reads aloud is here without a touch.
FlutterEvaluatePluginV2.shared.volume.subscribe(noteUse)

/** Whether the pupil may have done something on another device since then. */
export const hasRestedSince = (time: number, rest: Rest = 'short'): boolean => ends[rest] > time

/** To be called by what shows how far the pupil is with items, or with ways of practising them (see `placeOf`). */
export function noteLoaded(places: Iterable<string | null>): void {
  const now = Date.now()
  for (const place of places) loads.set(place ?? '', now)
}

/** The time of what the pupil has seen before opening it. */
export const loadedAt = (place: string): number => loads.get(place) ?? Date.now()
