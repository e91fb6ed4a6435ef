/** Milliseconds without a touch on this device in which nobody hands anything in from another one. */
const shortRest = 5000

let usedAt = Date.now()
/** The end of the last longer rest. */
let returnedAt = 0
let loadedAt = 0

/** The pupil is at this device. Touches tell so by themselves, the phone's own buttons do not. */
export function noteUse(): void {
  const now = Date.now()
  if (now - usedAt > shortRest) returnedAt = now
  usedAt = now
}
// A screen reader clicks without a finger.
for (const type of ['pointerdown', 'click', 'input'])
  document.addEventListener(type, noteUse, { capture: true, passive: true })

/** Whether the pupil may have done something on another device since then. */
export const hasRestedSince = (time: number): boolean => returnedAt > time

/** To be called by what shows how far the pupil is with a homework, as soon as the server has told it. */
export function noteLoaded(): void {
  loadedAt = Date.now()
}

/** The time of what the pupil sees of a homework before opening it. */
export const lastLoad = (): number => loadedAt || Date.now()
