import { ProcessTypeIdEnum } from '@/pages/enum/ProcessEnum.ts'
import type { JsonMap } from '@/platform/json.ts'
import {
  bool,
  integer,
  jsonRecord,
  orNull,
  record,
  text,
  wholeList,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import type { QuestionItemModel } from '@/publicModel/QuestionItemModel.ts'

/** How far the pupil is with one question of a phonetic practice. */
export class QuestionCacheModel extends jsonRecord({
  selectedOptionId: text,
  /** Of the pieces, by their places among all. */
  selectedIndexArray: {
    read: (value: unknown, key: string) =>
      Array.isArray(value) ? value.map(each => integer.read(each, key) ?? 0) : [],
    absent: (): number[] => [],
  },
  evaluatedResult: orNull(record(OralEvaluatedItemV2)),
  questionId: text,
  answer: bool,
  extUrl: text,
  /** In seconds, for the whole practice. */
  wasteTime: integer,
  answerData: text,
}) {
  /** Null when the value is no list, or one of them cannot be read. */
  static fromJsonList(value: unknown): QuestionCacheModel[] | null {
    return wholeList(QuestionCacheModel, value)
  }

  static ofQuestion(question: QuestionItemModel, wasteTime: number): QuestionCacheModel {
    const { id: questionId, answer, processTypeId, optionItems } = question
    const entry = Object.assign(new QuestionCacheModel(), { questionId, answer, wasteTime })
    const type = ProcessTypeIdEnum.fromValue(processTypeId)
    if (type === ProcessTypeIdEnum.record && question.evaluatedResult) {
      entry.evaluatedResult = question.evaluatedResult
      entry.extUrl = question.extUrl
    }
    if (answer === null) return entry
    const selected = optionItems.filter(each => each.selected)
    if (type === ProcessTypeIdEnum.select) entry.selectedOptionId = selected.at(-1)?.id ?? null
    if (type === ProcessTypeIdEnum.conjunction) {
      entry.selectedIndexArray = selected.map(({ optionIndex }) => optionIndex ?? 0)
      entry.answerData = question.answerData
    }
    return entry
  }

  /** Whether the question has this very answer. */
  isAnswerOf(question: QuestionItemModel): boolean {
    const answerIn = ({ extUrl: _, wasteTime: __, ...answer }: JsonMap) => JSON.stringify(answer)
    const own = QuestionCacheModel.fromJson(QuestionCacheModel.ofQuestion(question, 0).toJson())
    return answerIn(this.toJson()) === answerIn(own.toJson())
  }

  /** Gives the question the answer back. */
  restore(question: QuestionItemModel): void {
    const { selectedOptionId, selectedIndexArray, evaluatedResult, answer, extUrl, answerData } = this
    const type = ProcessTypeIdEnum.fromValue(question.processTypeId)
    if (type === ProcessTypeIdEnum.record && evaluatedResult) {
      Object.assign(question, { evaluatedResult, extUrl, answer: true, isShowToNextButton: true })
    }
    if (answer === null || (type !== ProcessTypeIdEnum.select && type !== ProcessTypeIdEnum.conjunction))
      return
    const isSelect = type === ProcessTypeIdEnum.select
    for (const each of question.optionItems) {
      const { id, optionIndex } = each
      const isChosen = isSelect
        ? id === selectedOptionId
        : selectedIndexArray?.some(index => index === optionIndex)
      if (isChosen) each.selected = true
    }
    if (!isSelect) question.answerData = answerData
    Object.assign(question, { answer, isShowToNextButton: true })
  }
}
