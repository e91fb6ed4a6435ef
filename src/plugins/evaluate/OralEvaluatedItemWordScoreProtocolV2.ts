import { OralEvaluatedItemWordScoreV2 } from './OralEvaluatedItemWordScoreV2.ts'

/** One scored entry of a report; none for an entry without text. */
export interface OralEvaluatedItemWordScoreProtocolV2 {
  readonly wordScore: OralEvaluatedItemWordScoreV2 | null
}

export const wordScoreOf = (char: string | null, score: number | null) =>
  char ? new OralEvaluatedItemWordScoreV2(char, score ?? 0) : null
