import { wordColor } from '@/plugins/base_kit/base/extension/wordColor.ts'
import { WordItemScore } from '@/plugins/base_ui/widgets/textspan/WordItemScore.ts'

/** A word as the engine wrote it, which may carry punctuation or markup, and its score. */
export class OralEvaluatedItemWordScoreV2 extends WordItemScore {
  override get color(): number {
    return wordColor(this.score)
  }

  override copyWith(): OralEvaluatedItemWordScoreV2 {
    return new OralEvaluatedItemWordScoreV2(this.word, this.score)
  }
}
