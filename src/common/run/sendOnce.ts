import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { TransportError } from '@/plugins/net/error/TransportError.ts'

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

const sentTo = (pupilId: string | undefined, place: string) =>
  queryJson(keyOf(pupilId, place), asMap).catch(() => null)

/** The item is open, and has changed since: what was sent then no longer counts, as the teacher has sent it back. */
const isOutdated = (sent: JsonMap, { item }: Pick<KnownAnswers, 'item'>) =>
  item?.finished !== true && (sent.updateAt ?? null) !== (item?.updateAt ?? null)

/**
 * Sends answers, unless they have arrived before and only the server's word was lost. The phone remembers what was sent,
 * also for later visits, until `forgetSent`. In doubt the answers replace themselves.
 */
export async function sendOnce<T extends number | string>(
  pupilId: string | undefined,
  { place, answers, result }: GivenAnswers<T>,
  known: KnownAnswers<T>,
  send: () => Promise<boolean>,
): Promise<boolean> {
  const id = VLString.convertMD5(answers)
  const sent = await sentTo(pupilId, place)
  const isSentAgain = sent?.id === id && !isOutdated(sent, known)
  const earlier = isSentAgain ? sent.earlier : known.earlier
  if (isSentAgain && earlier !== sent.result && (await serverHas(sent.result, known))) return true
  void saveJson(keyOf(pupilId, place), { id, earlier, result, updateAt: known.item?.updateAt })
  return send()
}

/**
 * Whether answers that wait on the phone had arrived, only without a receipt: the server has them, and either counts them
 * or has sent them back since. They are not to go in again.
 */
export async function arrivedBefore<T>(
  pupilId: string | undefined,
  { place, answers }: Pick<GivenAnswers<T>, 'place' | 'answers'>,
  known: KnownAnswers<T>,
): Promise<boolean> {
  const sent = await sentTo(pupilId, place)
  if (sent?.id !== VLString.convertMD5(answers)) return false
  const hasMovedOn = known.item?.finished === true || isOutdated(sent, known)
  return hasMovedOn && serverHas(sent.result, known).catch(() => false)
}

/** What was sent last without a receipt. Once it is outdated, the item has changed since, as when it is sent back. */
export async function lastSent(
  pupilId: string | undefined,
  place: string,
  known: Pick<KnownAnswers, 'item'>,
): Promise<{ result: unknown; isOutdated: boolean } | null> {
  const sent = await sentTo(pupilId, place)
  return sent && { result: sent.result, isOutdated: isOutdated(sent, known) }
}

/** Whether what was sent last, without a word of the server, is what it has now. */
export async function hasArrived(
  pupilId: string | undefined,
  place: string,
  result: number | string,
): Promise<boolean> {
  const sent = await sentTo(pupilId, place)
  return sent?.result === result && sent.earlier !== result
}

/** To be called once the answers have arrived and are no longer on the phone. */
export function forgetSent(pupilId: string | undefined, place: string): void {
  void saveJson(keyOf(pupilId, place), null)
}

/** Fails without a line. */
async function serverHas<T>(result: unknown, { ask }: KnownAnswers<T>): Promise<boolean> {
  try {
    return (await ask()) === result
  } catch (error) {
    if (error instanceof TransportError) throw error
    VLLog.w('sendOnce', String(error))
    return false
  }
}
