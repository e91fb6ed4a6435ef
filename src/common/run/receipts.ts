import { Subject } from 'rxjs'
import { asMap } from '@/platform/json.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { queryJson, saveJson } from '../cache/jsonCache.ts'

/** Milliseconds by which lists and scores may be behind a receipt. */
export const receiptDelay = 60_000
/** By which they usually are, at most. No teacher sends homework back as quickly. */
const usualDelay = 10_000

/** What was handed in shows in the lists by now, whatever they said before. Screens with a `loadAgain` hear of it. */
export const receiptsSettled = new Subject<void>()

const cacheKey = 'just_handed_in'
/** In place of the time of a receipt: it is to be done again. */
const sentBack = 0
/** The same, but its item counts as done meanwhile. If that is open later, all of it was sent back anew. */
const leftOver = 1

/**
 * When each came, by what was handed in. Below zero for what had been sent back: what the server shows of it may still be
 * the attempt before.
 */
const receipts = new Map<string, number>()
/** Those of which the server has shown that it knows. What it says later is news. */
const known = new Set<string>()
let settling: ReturnType<typeof setTimeout> | undefined

/** Goes on evenly while the app runs, whatever becomes of the phone's clock. */
const now = () => performance.timeOrigin + performance.now()
const isNew = (receipt: unknown) => Math.abs(now() - Math.abs(Number(receipt))) < receiptDelay
const isToRepeat = (receipt: unknown) => receipt === sentBack || receipt === leftOver
const isOfUse = (receipt: unknown) => isToRepeat(receipt) || isNew(receipt)

/** The phone keeps them for a pupil whose app ends right after a receipt. To be called at the start. */
export async function recallReceipts(): Promise<void> {
  const kept = await queryJson(cacheKey, asMap).catch(() => null)
  for (const [key, receipt] of Object.entries(kept ?? {})) {
    if (!isOfUse(receipt) || receipts.has(key)) continue
    receipts.set(key, Number(receipt))
    if (isNew(receipt)) settleLater()
  }
}

function settleLater() {
  clearTimeout(settling)
  settling = setTimeout(() => receiptsSettled.next(), usualDelay)
}

function keepReceipts() {
  void saveJson(cacheKey, Object.fromEntries([...receipts].filter(([, receipt]) => isOfUse(receipt))))
}

/** Classmates who share a phone have the same homework. */
export const keyOf = (place: string | null): string => `${UserData.loggedUserData?.id} ${place ?? ''}`

/**
 * The server has said that it has the answers of a homework item, or of one way of practising it (see `placeOf`). It is
 * unsure when it may not have them, or sends them back. Every `ExerciseRunState` notes so by itself, and the events
 * `FinishHomeworkTask` and `FinishCourseTask` for their items.
 */
export function noteReceipt(place: string | null | undefined, { isUnsure = false } = {}): void {
  if (!place) return
  const key = keyOf(place)
  if (!isUnsure) {
    receipts.set(key, isSentBack(place) ? -now() : now())
    known.delete(key)
    settleLater()
  } else if (isSentBack(place) || !receipts.delete(key)) return
  keepReceipts()
}

/** It was done again. From here on only the server opens it once more. */
export function forgetSentBack(place: string): void {
  if (!isSentBack(place)) return
  receipts.delete(keyOf(place))
  keepReceipts()
}

/** An item is done, of which these are all ways of practising. Who has begun to repeat them here may go on with that. */
export function forgetAllSentBack(places: readonly string[]): void {
  const left = places.filter(isSentBack)
  for (const place of left) {
    if (left.length < places.length) receipts.set(keyOf(place), leftOver)
    else receipts.delete(keyOf(place))
  }
  if (left.length > 0) keepReceipts()
}

/** The server itself shows it as done. */
export function noteKnown(place: string | null): void {
  const key = keyOf(place)
  const receipt = receipts.get(key) ?? 0
  if (receipt < 0 || !isNew(receipt) || known.has(key)) return
  known.add(key)
  // As if it were so old that it counts no longer than usual.
  receipts.set(key, receipt - receiptDelay + usualDelay)
  keepReceipts()
}

/** Whether the server is still to show that it is done. */
export const isAwaited = (place: string | null): boolean => isJustHandedIn(place) && !known.has(keyOf(place))

/** Names a whole bag of homework, or a course task. By it the lists know that all of it is done. */
export const placeOfBag = (id: string | null): string => `bag_${id}`

/** Whether it is done, although the server may still say something else. Later on the server's word counts. */
export const isJustHandedIn = (place: string | null): boolean => isNew(receipts.get(keyOf(place)))

/** It is to be done again, at once or by the teacher later. A list that says so right after a receipt is only late. */
export function noteSentBack(place: string | null): void {
  if (isJustHandedIn(place)) return
  receipts.set(keyOf(place), sentBack)
  keepReceipts()
}

/**
 * An item is open although all of it was done, in these ways of practising. If some are still to be done again, it is
 * open for their sake.
 */
export function noteAllSentBack(places: readonly string[]): void {
  const isOpen = (place: string) => receipts.get(keyOf(place)) === sentBack
  if (!places.some(isOpen)) for (const place of places) noteSentBack(place)
}

/** Whether the server has it open again, so that even a single attempt may be repeated. */
export const isSentBack = (place: string | null): boolean => isToRepeat(receipts.get(keyOf(place)))

/** The item as the pupil knows it. */
export const withReceipt = <T extends { readonly id: string | null; handedIn(): T }>(item: T): T =>
  isJustHandedIn(item.id) ? item.handedIn() : item
