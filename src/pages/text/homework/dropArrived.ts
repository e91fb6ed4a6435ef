import { forgetReceipt } from '@/common/run/receipts.ts'
import { forgetSent, lastSent, placeOf } from '@/common/run/sendOnce.ts'
import { UserData } from '@/publicModel/UserData.ts'

/** The answers that wait on the phone, in a part for each way of practising. */
export interface KeptAnswers {
  hasAnswers(practiceType: number): boolean
  clearAnswers(practiceType: number): void
}

interface Way {
  practiceType: number | null
  /** That the server has. */
  score: number | null
}

interface DropOptions {
  itemId: string
  kept: KeptAnswers
  ways: readonly Way[]
  /** Writes the others to the phone again, and answers whether it has them. */
  store: () => Promise<boolean>
  /** A run that has been opened meanwhile keeps its own. */
  isInUse?: () => boolean
}

/** Answers whose receipt was lost would go in again, should the teacher send them back. */
export async function dropArrived({ itemId, kept, ways, store, isInUse }: DropOptions): Promise<void> {
  const pupilId = UserData.loggedUserData?.id
  const arrived: number[] = []
  for (const { practiceType, score } of ways) {
    if (practiceType === null || score === null || !kept.hasAnswers(practiceType)) continue
    const sent = await lastSent(pupilId, placeOf(practiceType, itemId))
    if (sent?.result === score && sent.earlier !== score) arrived.push(practiceType)
  }
  for (const practiceType of arrived) forgetReceipt(placeOf(practiceType, itemId))
  if (arrived.length === 0 || isInUse?.()) return
  for (const practiceType of arrived) kept.clearAnswers(practiceType)
  if (!(await store())) return
  for (const practiceType of arrived) forgetSent(pupilId, placeOf(practiceType, itemId))
}
