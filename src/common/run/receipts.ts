import { UserData } from '@/publicModel/UserData.ts'

/** Milliseconds by which lists and scores may be behind a receipt. No teacher sends homework back as quickly. */
export const receiptDelay = 10_000

/** When each came, by what was handed in. */
const receipts = new Map<string, number>()
const sentBack = new Set<string>()

/** Classmates who share a phone have the same homework. */
const keyOf = (place: string) => `${UserData.loggedUserData?.id} ${place}`

/**
 * The server has said that it has the answers of a homework item, or of one way of practising it (see `placeOf`). It is
 * unsure when it may not have them, or sends them back. Every `ExerciseRunState` notes so by itself, and the events
 * `FinishHomeworkTask` and `FinishCourseTask` for their items.
 */
export function noteReceipt(place: string | null | undefined, { isUnsure = false } = {}): void {
  if (!place) return
  const key = keyOf(place)
  if (isUnsure) receipts.delete(key)
  else {
    receipts.set(key, performance.now())
    sentBack.delete(key)
  }
}

/** Whether it is done, although the server may still say something else. Later on the server's word counts. */
export function isJustHandedIn(place: string | null): boolean {
  const receipt = receipts.get(keyOf(place ?? ''))
  return receipt !== undefined && performance.now() - receipt < receiptDelay
}

/** It is to be done again, at once or by the teacher later. */
export function noteSentBack(place: string | null): void {
  sentBack.add(keyOf(place ?? ''))
}

/** Whether the server has it open again, so that even a single attempt may be repeated. */
export const isSentBack = (place: string | null): boolean => sentBack.has(keyOf(place ?? ''))

/** The item as the pupil knows it. */
export const withReceipt = <T extends { readonly id: string | null; handedIn(): T }>(item: T): T =>
  isJustHandedIn(item.id) ? item.handedIn() : item
