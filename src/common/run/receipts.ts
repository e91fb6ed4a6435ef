import { Subject, Subscription, take, timer } from 'rxjs'
import { asMap } from '@/platform/json.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { queryJson, saveJson } from '../cache/jsonCache.ts'

/** Milliseconds by which lists and scores may be behind a receipt. */
export const receiptDelay = 60_000
/** By which they usually are, at most. No teacher sends homework back as quickly. */
const usualDelay = 10_000

/**
 * What was handed in shows in the lists by now, whatever they said before. Screens with a `loadAgain` hear of it. A server
 * that is late is asked once more when the last receipt no longer counts.
 */
export const receiptsSettled = new Subject<void>()

const cacheKey = 'just_handed_in'

/** In place of its time: what was sent does not count, and is to be done again. */
const none = 0

/** When each came, by what was sent. */
const receipts = new Map<string, number>()
let settling = Subscription.EMPTY

/** Goes on evenly while the app runs, whatever becomes of the phone's clock. */
const now = () => performance.timeOrigin + performance.now()
const isNew = (receipt: unknown) => Math.abs(now() - Number(receipt)) < receiptDelay
const isOfUse = (receipt: unknown) => receipt === none || isNew(receipt)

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
  settling.unsubscribe()
  settling = timer(usualDelay, receiptDelay - usualDelay)
    .pipe(take(2))
    .subscribe(() => receiptsSettled.next())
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
  receipts.set(keyOf(place), isUnsure ? none : now())
  if (!isUnsure) settleLater()
  keepReceipts()
}

/** From here on the server's word counts. */
export function forgetReceipt(place: string): void {
  if (receipts.delete(keyOf(place))) keepReceipts()
}

/** An item was opened of which all was done before, in these ways: where it is open, they are to be done again. */
export function noteStatus(places: readonly string[], { isOpen }: { isOpen: boolean }): void {
  for (const place of places) {
    if (isJustHandedIn(place)) continue
    if (isOpen) noteReceipt(place, { isUnsure: true })
    else forgetReceipt(place)
  }
}

/** The server itself shows it as done. */
export function noteKnown(place: string | null): void {
  const key = keyOf(place)
  const receipt = receipts.get(key) ?? none
  if (now() - receipt >= receiptDelay - usualDelay) return
  // As if it were so old that it counts no longer than usual.
  receipts.set(key, receipt - receiptDelay + usualDelay)
  keepReceipts()
}

/** Names a whole bag of homework, or a course task. By it the lists know that all of it is done. */
export const placeOfBag = (id: string | null): string => `bag_${id}`

/** Whether it is done, although the server may still say something else. Later on the server's word counts. */
export const isJustHandedIn = (place: string | null): boolean => isNew(receipts.get(keyOf(place)))

/** Whether it can be done again although a single attempt is allowed. */
export const isToRepeat = (place: string | null): boolean => receipts.get(keyOf(place)) === none

/** Whether a list that has it open may be older than what the pupil has done. */
export const wasSent = (place: string | null): boolean => receipts.has(keyOf(place))

/** The item as the pupil knows it. */
export const withReceipt = <T extends { readonly id: string | null; handedIn(): T }>(item: T): T =>
  isJustHandedIn(item.id) ? item.handedIn() : item
