import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { OralEvaluatedItemResultParagraphV2 } from '@/plugins/evaluate/OralEvaluatedItemResultParagraphV2.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import type { PartScores } from './widgets/EntryDetails.tsx'

/** What the engine says of a reading; null when that cannot be read, which must not hide the rest of the entry. */
export function paragraphReport(item: OralEvaluatedItemV2 | null): OralEvaluatedItemResultParagraphV2 | null {
  try {
    return item?.resultOfParagraph ?? null
  } catch (error) {
    VLLog.w('paragraphReport', String(error))
    return null
  }
}

/** What is missing counts as 0. */
export const partScoresOf = (report: OralEvaluatedItemResultParagraphV2 | null): PartScores => ({
  accuracy: report?.accuracy ?? 0,
  integrity: report?.integrity ?? 0,
  fluency: report?.fluency ?? 0,
})
