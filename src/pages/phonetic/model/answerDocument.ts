import { meanScore } from '@/common/run/meanScore.ts'
import { EvaluateTypeIdEnum, ProcessTypeIdEnum } from '@/pages/enum/ProcessEnum.ts'
import { asMap, isMap, type JsonMap } from '@/platform/json.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import type { QuestionItemModel } from '@/publicModel/QuestionItemModel.ts'
import { isAnswerable, recordingScore } from './readPaper.ts'

const fullScore = (isRight: unknown) => (isRight === true ? 100 : 0)

function pronunciationsOf({ evaluatedResult }: QuestionItemModel): JsonMap[] {
  const phones = (evaluatedResult?.resultOfWord?.details ?? []).flatMap(({ phone }) => phone ?? [])
  return phones
    .filter(({ char, score }) => char && score !== null)
    .map(({ phone, score }) => ({ pronName: phone, score }))
}

/** How each kind of answer is written down, and read again. */
interface AnswerKind {
  write(question: QuestionItemModel): JsonMap
  read(question: QuestionItemModel, ext: JsonMap): void
  /** What the question adds to the score of the paper, of which all have 100. */
  pointsOf(question: QuestionItemModel): number
}

const select: AnswerKind = {
  write({ optionItems, selectSmallId, answer }) {
    const choiceList = optionItems
      .filter(({ selected }) => selected)
      .map(option => ({
        optionType: option.optionType,
        id: selectSmallId,
        answer,
        choiceId: option.id,
        score: fullScore(option.answer),
      }))
    const score = choiceList.at(-1)?.score
    return { ext: { choiceList }, ...(score !== undefined && { score }) }
  },
  read(question, { choiceList }) {
    const { choiceId } = asMap(Array.isArray(choiceList) ? choiceList[0] : null) ?? {}
    const chosen = question.optionItems.find(({ id }) => id !== null && id === choiceId)
    if (!chosen) return
    chosen.selected = true
    question.answer = chosen.answer ?? false
  },
  pointsOf: ({ optionItems }) =>
    optionItems.reduce((sum, { selected, answer }) => sum + (selected ? fullScore(answer) : 0), 0),
}

const record: AnswerKind = {
  write(question) {
    const { evaluatedResult, oralTypeId } = question
    const type = EvaluateTypeIdEnum.fromValue(oralTypeId)
    return {
      ext: evaluatedResult?.toJson() ?? null,
      audioUrl: evaluatedResult?.audioUrl ?? null,
      ...(type && { score: recordingScore(question) }),
      ...(type === EvaluateTypeIdEnum.word && { pronunciationList: pronunciationsOf(question) }),
    }
  },
  read(question, ext) {
    question.evaluatedResult = OralEvaluatedItemV2.fromJson(ext)
    question.answer = true
  },
  pointsOf: recordingScore,
}

const conjunction: AnswerKind = {
  write({ answerData, answer, conjunctionReferenceAnswer, optionItems }) {
    const choiceList = optionItems.map(({ text, selected }) => ({ text, isChoice: selected === true }))
    const ext = { userAnswer: answerData, answer, correctList: conjunctionReferenceAnswer, choiceList }
    return { ext, score: fullScore(answer) }
  },
  read(question, { userAnswer, answer, choiceList }) {
    if (typeof answer !== 'boolean') return
    question.answerData = typeof userAnswer === 'string' ? userAnswer : null
    question.answer = answer
    const choices = Array.isArray(choiceList) ? choiceList : []
    for (const [index, piece] of question.optionItems.entries()) {
      piece.selected = asMap(choices[index])?.isChoice === true
    }
  },
  pointsOf: ({ answer }) => fullScore(answer),
}

const kinds = new Map([
  [ProcessTypeIdEnum.select, select],
  [ProcessTypeIdEnum.record, record],
  [ProcessTypeIdEnum.conjunction, conjunction],
])

function kindOf({ processTypeId }: QuestionItemModel): AnswerKind | null {
  const type = ProcessTypeIdEnum.fromValue(processTypeId)
  return (type && kinds.get(type)) ?? null
}

/** What is handed in of a practice, one entry for each question. */
export const answerDocument = (questions: readonly QuestionItemModel[]): JsonMap[] =>
  questions.map(question => ({
    processId: question.id,
    processTypeId: question.processTypeId,
    smallId: question.questionLibId,
    ...kindOf(question)?.write(question),
  }))

/** From 0 to 100, with one decimal. What is only there to be looked at costs nobody a point. */
export const paperScore = (questions: readonly QuestionItemModel[]): string =>
  meanScore(questions.filter(isAnswerable).map(each => kindOf(each)?.pointsOf(each) ?? 0)).toFixed(1)

/** Gives the questions the answers that were handed in. One that cannot be read stays unanswered. */
export function readAnswers(questions: readonly QuestionItemModel[], document: unknown): void {
  if (!Array.isArray(document)) return
  for (const [index, question] of questions.entries()) {
    const ext = asMap(document[index])?.ext
    try {
      if (isMap(ext)) kindOf(question)?.read(question, ext)
    } catch (error) {
      VLLog.w('PhoneticPracticePage', String(error))
    }
  }
}
