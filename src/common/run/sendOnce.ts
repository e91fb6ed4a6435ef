import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { unlessRefused } from '@/plugins/net/error/unlessRefused.ts'

/** What the server has of an exercise: the score, or all that was answered. */
export interface KnownAnswers<T = number> {
  /** Before this run. */
  earlier: T | null
  /** Of the homework or the course, as it was opened. */
  item?: { readonly finished: boolean; readonly updateAt?: string | null } | null
  ask(): Promise<T | null | undefined>
}

export interface GivenAnswers<T> {
  /** Names the exercise. */
  place: string
  /** Tells these answers from all others. */
  answers: string
  /** What the server will say of them. */
  result: T
}

/** Names a way of practising a homework item. */
export const placeOf = (practiceType: number | string | null, itemId: string | null): string =>
  `${practiceType}_${itemId}`

const keyOf = (pupilId: string | undefined, place: string) => `sent_answers_${pupilId}_${place}`

/** What was sent last without a word of the server: `result`, the `earlier` one, and the item's `updateAt`. */
export const lastSent = (pupilId: string | undefined, place: string): Promise<JsonMap | null> =>
  queryJson(keyOf(pupilId, place), asMap).catch(() => null)

/** The item is open, and has changed since: what was sent then no longer counts, as the teacher has sent it back. */
export const isOutdated = (sent: JsonMap, item: KnownAnswers['item']): boolean =>
  item?.finished !== true && (sent.updateAt ?? null) !== (item?.updateAt ?? null)

/**
 * Sends answers, unless they have arrived before and only the server's word was lost. The phone remembers what was sent,
 * also for later visits, until `forgetSent`. In doubt the answers replace themselves. `send` calls `remember` right before
 * they go out.
 */
export async function sendOnce<T extends number | string>(
  pupilId: string | undefined,
  { place, answers, result }: GivenAnswers<T>,
  known: KnownAnswers<T>,
  send: (remember: () => void) => Promise<boolean>,
): Promise<boolean> {
  const id = VLString.convertMD5(answers)
  const sent = await lastSent(pupilId, place)
  const isSentAgain = sent?.id === id && !isOutdated(sent, known.item)
  const earlier = isSentAgain ? sent.earlier : known.earlier
  if (isSentAgain && earlier !== sent.result && (await serverHas(sent.result, known))) return true
  const updateAt = known.item?.updateAt
  return send(() => void saveJson(keyOf(pupilId, place), { id, earlier, result, updateAt }))
}

/**
 * Whether answers that wait on the phone had arrived, only without a receipt: the server has them, and either counts them
 * or has sent them back since. They are not to go in again.
 */
export async function arrivedBefore<T extends number | string>(
  pupilId: string | undefined,
  { place, answers }: GivenAnswers<T>,
  known: KnownAnswers<T>,
): Promise<boolean> {
  const sent = await lastSent(pupilId, place)
  if (sent?.id !== VLString.convertMD5(answers)) return false
  const hasMovedOn = known.item?.finished === true || isOutdated(sent, known.item)
  return hasMovedOn && serverHas(sent.result, known).catch(() => false)
}

/** To be called once the answers have arrived and are no longer on the phone. */
export function forgetSent(pupilId: string | undefined, place: string): void {
  void saveJson(keyOf(pupilId, place), null)
}

/** Fails without a line. */
async function serverHas<T>(result: unknown, { ask }: KnownAnswers<T>): Promise<boolean> {
  return (await ask().catch(unlessRefused)) === result
}
