import { StringUtils } from '@/common/utils/StringUtils.ts'
import type { JsonMap } from '@/platform/json.ts'
import { decimal, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { percentOf, sumOf } from './sumOf.ts'
import { restoreById, WriteModel } from './WriteModel.ts'

/** A section of a paper. */
export class WrittenTitleBaseList extends jsonRecord({
  id: text,
  creator: text,
  updator: text,
  state: text,
  status: text,
  name: text,
  shortName: text,
  provinceId: text,
  cityId: text,
  gradeTypeId: text,
  bookId: text,
  unitTypeId: text,
  titleId: text,
  questionsTypeId: text,
  questionsTypeName: text,
  writtenList: list(WriteModel),
  titleName: text,
  seq: decimal,
  /** A passage that stands before the questions, on a page of its own. */
  titleContent: text,
  createAt: text,
  updateAt: text,
  totalScore: decimal,
}) {
  get getName(): string {
    const names = [this.titleName, this.questionsTypeName, this.shortName, this.name]
    return names.find(StringUtils.isNotEmpty) ?? ''
  }

  get questions(): readonly WriteModel[] {
    return this.writtenList ?? []
  }

  get totalLibCount(): number {
    return sumOf(this.questions, question => question.libs.length)
  }

  get finishedLibCount(): number {
    return sumOf(this.questions, question => question.finishedLibCount)
  }

  get answerScore(): number {
    return sumOf(this.questions, question => question.answerScore)
  }

  /** How many libs are right. */
  get accuracy(): number {
    return sumOf(this.questions, question => question.accuracy)
  }

  get accuracyRate(): number {
    return percentOf(this.accuracy, this.totalLibCount)
  }

  setAnswerBy({ writtenList }: JsonMap): void {
    restoreById(this.questions, writtenList)
  }

  get answerJson(): JsonMap {
    const { id, totalScore, questions } = this
    return {
      id,
      type: questions[0]?.type ?? null,
      writeLibType: questions[0]?.writeLibType ?? null,
      score: this.answerScore,
      totalScore,
      accuracy: this.accuracyRate,
      writtenList: questions.map(question => question.answerJson),
    }
  }
}
