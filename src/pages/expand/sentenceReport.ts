import type { OralEvaluatedItemResultSentenceV2 } from '@/plugins/evaluate/OralEvaluatedItemResultSentenceV2.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'

const known = new WeakMap<OralEvaluatedItemV2, OralEvaluatedItemResultSentenceV2 | null>()

/** What the engine says of a take, read once: a dub asks for it with each drawing. */
export function sentenceReport(
  take: OralEvaluatedItemV2 | null | undefined,
): OralEvaluatedItemResultSentenceV2 | null {
  if (!take) return null
  const report = known.get(take) ?? take.resultOfSentence
  known.set(take, report)
  return report
}
