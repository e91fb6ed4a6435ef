import { wordColor } from '@/plugins/base_kit/base/extension/wordColor.ts'

/** A word as the engine wrote it, which may carry punctuation or markup, and its score. */
export class OralEvaluatedItemWordScoreV2 {
  constructor(
    readonly word: string,
    readonly score: number,
  ) {}

  get color(): number {
    return wordColor(this.score)
  }

  copyWith(): OralEvaluatedItemWordScoreV2 {
    return new OralEvaluatedItemWordScoreV2(this.word, this.score)
  }

  toString(): string {
    const score = Number.isInteger(this.score) ? this.score.toFixed(1) : this.score
    return `OralEvaluatedItemWordScore(word: ${this.word}, score: ${score})`
  }
}
