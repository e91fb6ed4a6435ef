import type { JsonMap } from '@/platform/json.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import type { ProcessMaterialItemModel } from './ProcessMaterialItemModel.ts'
import type { ProcessMaterialItemOptionItemModel } from './ProcessMaterialItemOptionItemModel.ts'
import type { ProcessOralEvaluateModel } from './ProcessOralEvaluateModel.ts'

/** One question of the phonetic practice, with the pupil's answer. */
export class QuestionItemModel {
  id: string | null = null
  processList: ProcessMaterialItemModel[] = []
  /** Shown in place of the others once the question is answered. */
  answerProcessList: ProcessMaterialItemModel[] = []
  /** The chosen pieces, joined in their order. */
  answerData: string | null = null
  /** Null until it is answered. A recording is always right. */
  answer: boolean | null = null
  /** The value of a `ProcessTypeIdEnum`. */
  processTypeId: number | null = null
  optionItems: ProcessMaterialItemOptionItemModel[] = []
  conjunctionReferenceAnswer: string[] = []
  /** What is to be read aloud. */
  oralText: string | null = null
  evaluatedResult: OralEvaluatedItemV2 | null = null
  parseText: string | null = null
  /** The value of an `EvaluateTypeIdEnum`. */
  oralTypeId: number | null = null
  questionLibId: string | null = null
  selectSmallId: string | null = null
  extUrl: string | null = null
  oralEvaluateTime: number | null = null
  isShowToNextButton: boolean | null = null
  oralEvaluate: ProcessOralEvaluateModel | null = null

  toJson(): JsonMap {
    return {
      id: this.id,
      processList: this.processList.map(each => each.toJson()),
      answerData: this.answerData,
      answer: this.answer,
      processTypeId: this.processTypeId,
      optionItems: this.optionItems.map(each => each.toJson()),
      conjunctionReferenceAnswer: this.conjunctionReferenceAnswer,
      oralText: this.oralText,
      evaluatedResult: this.evaluatedResult?.toJson() ?? null,
      parseText: this.parseText,
      oralTypeId: this.oralTypeId,
      questionLibId: this.questionLibId,
      selectSmallId: this.selectSmallId,
      extUrl: this.extUrl,
      answerProcessList: this.answerProcessList.map(each => each.toJson()),
      oralEvaluateTime: this.oralEvaluateTime,
      isShowToNextButton: this.isShowToNextButton,
      oralEvaluate: this.oralEvaluate?.toJson() ?? null,
    }
  }
}
