/** Milliseconds without a touch on this device in which nobody hands anything in from another one. */
const shortRest = 5000

/** Null until the first touch: what the app shows is no older than its start. */
let touchedAt: number | null = null
/** The end of the last longer rest. */
let returnedAt = 0
let loadedAt = 0

function noteTouch() {
  const now = Date.now()
  if (touchedAt !== null && now - touchedAt > shortRest) returnedAt = now
  touchedAt = now
}
// A screen reader clicks without a finger.
for (const type of ['pointerdown', 'click', 'input'])
  document.addEventListener(type, noteTouch, { capture: true, passive: true })

/** Whether the pupil may have done something on another device since then. */
export function hasRestedSince(time: number): boolean {
  noteTouch()
  return returnedAt > time
}

/** To be called by what shows how far the pupil is with a homework, as soon as the server has told it. */
export function noteLoaded(): void {
  loadedAt = Date.now()
}

/** The time of what the pupil has seen of a homework before opening it. */
export const lastLoad = (): number => loadedAt || Date.now()
