import { Subject } from 'rxjs'
import { asMap } from '@/platform/json.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { queryJson, saveJson } from '../cache/jsonCache.ts'

/** Milliseconds by which lists and scores may be behind a receipt. No teacher sends homework back as quickly. */
export const receiptDelay = 10_000

/** What was handed in shows in the lists by now, whatever they said before. Screens with a `loadAgain` hear of it. */
export const receiptsSettled = new Subject<void>()

const cacheKey = 'just_handed_in'

/** When each came, by what was handed in. */
const receipts = new Map<string, number>()
const sentBack = new Set<string>()
let settling: ReturnType<typeof setTimeout> | undefined

/** Goes on evenly while the app runs, whatever becomes of the phone's clock. */
const now = () => performance.timeOrigin + performance.now()
const isNew = (receipt: unknown) => Math.abs(now() - Number(receipt)) < receiptDelay

/** The phone keeps them for a pupil whose app ends right after a receipt. To be called at the start. */
export async function recallReceipts(): Promise<void> {
  const kept = await queryJson(cacheKey, asMap).catch(() => null)
  for (const [key, receipt] of Object.entries(kept ?? {}))
    if (isNew(receipt) && !receipts.has(key)) receipts.set(key, Number(receipt))
  if (receipts.size > 0) settleLater()
}

function settleLater() {
  clearTimeout(settling)
  settling = setTimeout(() => receiptsSettled.next(), receiptDelay)
}

function keepReceipts() {
  void saveJson(cacheKey, Object.fromEntries([...receipts].filter(([, receipt]) => isNew(receipt))))
}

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
    receipts.set(key, now())
    sentBack.delete(key)
    settleLater()
  }
  keepReceipts()
}

/** Names a whole bag of homework, or a course task. By it the lists know that all of it is done. */
export const placeOfBag = (id: string | null): string => `bag_${id}`

/** Whether it is done, although the server may still say something else. Later on the server's word counts. */
export const isJustHandedIn = (place: string | null): boolean => isNew(receipts.get(keyOf(place ?? '')))

/** It is to be done again, at once or by the teacher later. */
export function noteSentBack(place: string | null): void {
  sentBack.add(keyOf(place ?? ''))
}

/** Whether the server has it open again, so that even a single attempt may be repeated. */
export const isSentBack = (place: string | null): boolean => sentBack.has(keyOf(place ?? ''))

/** The item as the pupil knows it. */
export const withReceipt = <T extends { readonly id: string | null; handedIn(): T }>(item: T): T =>
  isJustHandedIn(item.id) ? item.handedIn() : item
