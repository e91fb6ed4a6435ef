import type { JsonMap } from '@/platform/json.ts'
import type { WriteDetailModel } from './model/WriteDetailModel.ts'

/** Read through the paper, since a store may give keys and numbers back in another form. */
function answersIn(paper: WriteDetailModel, document: JsonMap): string {
  const copy = paper.copyWith()
  copy.setAnswerBy(document)
  return JSON.stringify(copy.answerJson)
}

/**
 * Whether the answers on the phone are those that the server has. When the app ends, or the line breaks, before the
 * server's word has come, nobody else knows that they were handed in.
 */
export const isSameRun = (paper: WriteDetailModel, kept: JsonMap | null, handedIn: JsonMap | null): boolean =>
  kept !== null &&
  handedIn !== null &&
  Number(kept.totalTime) === Number(handedIn.totalTime) &&
  answersIn(paper, kept) === answersIn(paper, handedIn)
