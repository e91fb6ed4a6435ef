import type { JsonType, JsonTypes } from '@/platform/json.ts'
import { ZadarezEZIdodirIzozoRavedo } from '@/plugins/answer_paper/ZadarezEZIdodirIzozoRavedo.ts'
import { OralEvaluateQuestionBaseV2 } from './OralEvaluateQuestionBaseV2.ts'

/** A question whose last result the host keeps, under a key that its screen chooses. */
export abstract class OralEvaluatedQuestionItemBaseV2 extends OralEvaluateQuestionBaseV2 {
  /** Answers whether a result was there and has been stored. */
  async saveAnswerDataOnDataBse(key: string): Promise<boolean> {
    const result = this.oralEvaluateTask?.statusData.lastEvaluatedItem
    if (!result) return false
    return ZadarezEZIdodirIzozoRavedo.shared.saveAnswerDataOnDataBse(key, result.toJson())
  }

  selectAnswerDataOnDataBse<T extends JsonType>(type: T, key: string): Promise<JsonTypes[T] | null> {
    return ZadarezEZIdodirIzozoRavedo.shared.selectAnswerDataOnDataBse(type, key)
  }

  deleteAnswerDataOnDataBse(key: string): Promise<boolean> {
    return ZadarezEZIdodirIzozoRavedo.shared.saveAnswerDataOnDataBse(key, null)
  }
}
