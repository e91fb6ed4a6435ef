import type { JsonMap } from '@/platform/json.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { OralEvaluateTaskStatusDataV2 } from '@/plugins/evaluate/OralEvaluateTaskStatusDataV2.ts'
import type { OralEvaluateQuestionBaseV2 } from './OralEvaluateQuestionBaseV2.ts'

const resultOf = (question: OralEvaluateQuestionBaseV2): OralEvaluatedItemV2 | null =>
  question.oralEvaluateTask?.statusData.lastEvaluatedItem ?? null

/** The questions of a screen, asked about their results as a whole. */
export class OralEvaluatedQuestionItemsV2<Q extends OralEvaluateQuestionBaseV2> {
  constructor(readonly items: readonly Q[]) {}

  /** Not a number when the selector gives no value at all. */
  average(selector: (question: Q) => number | null): number {
    const values = this.items.map(selector).filter(value => value !== null)
    return values.reduce((sum, value) => sum + value, 0) / values.length
  }

  /** Not a number when nothing has been evaluated. */
  get averageScore(): number {
    return this.average(question => resultOf(question)?.resultOverall ?? null)
  }

  /** Restores results by item id, and answers for how many questions there was one. */
  setLastScore(stored: Readonly<JsonMap>): number {
    const found = this.items.filter(({ itemId }) => (stored[itemId] ?? null) !== null)
    for (const { itemId, oralEvaluateTask } of found)
      oralEvaluateTask?.changeTaskStatus(new OralEvaluateTaskStatusDataV2('LastScore', stored[itemId]))
    return found.length
  }

  clearLastScore(): void {
    for (const { oralEvaluateTask } of this.items)
      oralEvaluateTask?.changeTaskStatus(new OralEvaluateTaskStatusDataV2('Ready'))
  }

  hasEvaluatedResultItems(): Q[] {
    return this.items.filter(question => resultOf(question) !== null)
  }

  /** The results by item id in the order of the questions, null when there is none. */
  answerItemMap(): Map<string, OralEvaluatedItemV2> | null {
    return this.collect(resultOf)
  }

  /** The answers to store, like `answerItemMap`. The flag prefers the form that a question itself gives. */
  answerDataMap({ answerDataMap = true } = {}): Map<string, JsonMap> | null {
    return this.collect(question => {
      const result = resultOf(question)
      const own = answerDataMap && result ? question.answerDataMap : null
      return own && Object.keys(own).length > 0 ? own : (result?.toJson() ?? null)
    })
  }

  private collect<T>(read: (question: Q) => T | null): Map<string, T> | null {
    const found = new Map<string, T>()
    for (const question of this.items) {
      const value = read(question)
      if (value !== null) found.set(question.itemId, value)
    }
    return found.size > 0 ? found : null
  }
}
