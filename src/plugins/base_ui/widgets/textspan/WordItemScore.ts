import { wordColor } from '@/plugins/base_kit/base/extension/wordColor.ts'
import { decimalText } from '@/plugins/base_kit/base/utils/decimalText.ts'

const halfWhite = 0x80ffffff

/** A word of a text with its score, or with a negative number that stands for a fixed colour. */
export class WordItemScore {
  constructor(
    readonly word: string,
    readonly score: number,
  ) {}

  get color(): number {
    return this.score === -10 ? halfWhite : wordColor(this.score)
  }

  copyWith(): WordItemScore {
    return new WordItemScore(this.word, this.score)
  }

  toString(): string {
    const score = decimalText(this.score)
    return `OralEvaluatedItemWordScore(word: ${this.word}, score: ${score})`
  }
}
