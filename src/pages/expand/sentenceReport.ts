import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { OralEvaluatedItemResultSentenceV2 } from '@/plugins/evaluate/OralEvaluatedItemResultSentenceV2.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'

const known = new WeakMap<OralEvaluatedItemV2, OralEvaluatedItemResultSentenceV2 | null>()

function read(take: OralEvaluatedItemV2) {
  try {
    return take.resultOfSentence
  } catch (error) {
    VLLog.w('sentenceReport', String(error))
    return null
  }
}

/** What the engine says of a take; null when that cannot be read, which must not hide the rest of a dub. */
export function sentenceReport(
  take: OralEvaluatedItemV2 | null | undefined,
): OralEvaluatedItemResultSentenceV2 | null {
  if (!take) return null
  const report = known.get(take) ?? read(take)
  known.set(take, report)
  return report
}
