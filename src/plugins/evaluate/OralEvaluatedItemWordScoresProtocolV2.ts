import type { OralEvaluatedItemWordScoreProtocolV2 } from './OralEvaluatedItemWordScoreProtocolV2.ts'
import type { OralEvaluatedItemWordScoreV2 } from './OralEvaluatedItemWordScoreV2.ts'

/** A report whose words colour a text. */
export interface OralEvaluatedItemWordScoresProtocolV2 {
  readonly wordScoreList: OralEvaluatedItemWordScoreV2[]
}

export const wordScoresOf = (details: readonly OralEvaluatedItemWordScoreProtocolV2[] | null) =>
  (details ?? []).flatMap(({ wordScore }) => wordScore ?? [])
