import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { asMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { TransportError } from '@/plugins/net/error/TransportError.ts'

/** What the server has of an exercise: the score, or all that was answered. */
export interface KnownAnswers<T = number> {
  /** Before this run. */
  earlier: T | null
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
  const key = keyOf(pupilId, place)
  const id = VLString.convertMD5(answers)
  const sent = await queryJson(key, asMap).catch(() => null)
  const isSentAgain = sent?.id === id
  if (!isSentAgain) void saveJson(key, { id, earlier: known.earlier, result })
  const mayBeThere = isSentAgain && sent.earlier !== result
  return (mayBeThere && (await serverHas(result, known))) || send()
}

/** Whether what was sent last, without a word of the server, is what it has now. */
export async function hasArrived(
  pupilId: string | undefined,
  place: string,
  result: number | string,
): Promise<boolean> {
  const sent = await queryJson(keyOf(pupilId, place), asMap).catch(() => null)
  return sent?.result === result && sent.earlier !== result
}

/** To be called once the answers have arrived and are no longer on the phone. */
export function forgetSent(pupilId: string | undefined, place: string): void {
  void saveJson(keyOf(pupilId, place), null)
}

/** Fails without a line. */
async function serverHas<T>(result: T, { ask }: KnownAnswers<T>): Promise<boolean> {
  try {
    return (await ask()) === result
  } catch (error) {
    if (error instanceof TransportError) throw error
    VLLog.w('sendOnce', String(error))
    return false
  }
}
