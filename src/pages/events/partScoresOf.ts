import type { OralEvaluatedItemResultParagraphV2 } from '@/plugins/evaluate/OralEvaluatedItemResultParagraphV2.ts'
import type { PartScores } from './widgets/EntryDetails.tsx'

/** What is missing counts as 0. */
export const partScoresOf = (report: OralEvaluatedItemResultParagraphV2 | null): PartScores => ({
  accuracy: report?.accuracy ?? 0,
  integrity: report?.integrity ?? 0,
  fluency: report?.fluency ?? 0,
})
