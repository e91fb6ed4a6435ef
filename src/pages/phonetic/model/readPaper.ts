import {
  EvaluateTypeIdEnum,
  ProcessMaterialShowTypeEnum,
  ProcessMaterialTextTypeEnum,
  ProcessMaterialTypeEnum,
  ProcessSelectFileTypeEnum,
  ProcessTypeIdEnum,
} from '@/pages/enum/ProcessEnum.ts'
import { asMap, type JsonMap, mapsIn, parseJson, readMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { lenientInteger, lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { ProcessMaterialItemModel } from '@/publicModel/ProcessMaterialItemModel.ts'
import { ProcessMaterialItemOptionItemModel } from '@/publicModel/ProcessMaterialItemOptionItemModel.ts'
import { ProcessOralEvaluateModel } from '@/publicModel/ProcessOralEvaluateModel.ts'
import { QuestionItemModel } from '@/publicModel/QuestionItemModel.ts'

/** A practice of the phonetic plan. */
export interface PhoneticPaper {
  id: string | null
  name: string | null
  questions: QuestionItemModel[]
}

const textOf = (value: unknown) => (value == null ? null : lenientText.read(value, 'text'))
const integerOf = (value: unknown) => (value == null ? null : lenientInteger.read(value, 'number'))

/** The maps of a list, or of one that a text holds as JSON. */
const mapsOf = (value: unknown): JsonMap[] => mapsIn(typeof value === 'string' ? parseJson(value) : value)

const materialTypes = new Map([
  [ProcessSelectFileTypeEnum.video, ProcessMaterialTypeEnum.video],
  [ProcessSelectFileTypeEnum.audio, ProcessMaterialTypeEnum.audio],
  [ProcessSelectFileTypeEnum.image, ProcessMaterialTypeEnum.image],
])

const material = (fields: Partial<ProcessMaterialItemModel>) =>
  Object.assign(new ProcessMaterialItemModel(), fields)

/** What a choice asks about, which stands above its options: a text, a file or both. */
function sourceMaterials({ text, fileUrl, fileType }: JsonMap) {
  const found: ProcessMaterialItemModel[] = []
  if (text !== '') {
    const showType = ProcessMaterialShowTypeEnum.text.value
    const textType = ProcessMaterialTextTypeEnum.normal.value
    const processMaterialType = ProcessMaterialTypeEnum.text.value
    found.push(material({ processMaterialType, showText: textOf(text), showType, textType }))
  }
  if (fileUrl !== '') {
    const url = textOf(fileUrl)
    const type = ProcessSelectFileTypeEnum.fromValue(integerOf(fileType))
    const { value } = (type && materialTypes.get(type)) ?? ProcessMaterialTypeEnum.text
    found.push(material({ processMaterialType: value, showText: url, mediaUrl: url }))
  }
  return found
}

const option = (fields: Partial<ProcessMaterialItemOptionItemModel>) =>
  Object.assign(new ProcessMaterialItemOptionItemModel(), fields)

const optionOf = ({ id, text, fileUrl, answer, optionType, fileType, seq }: JsonMap) =>
  option({
    id: textOf(id),
    text: textOf(text),
    fileUrl: textOf(fileUrl),
    answer: answer === true,
    optionType: textOf(optionType),
    fileType: integerOf(fileType),
    seq: integerOf(seq),
  })

function readChoice(question: QuestionItemModel, choice: string | null) {
  const [source] = mapsOf(choice)
  if (!source) return []
  question.selectSmallId = textOf(source.id)
  const options = mapsOf(source.optionsTypeList).map(json => Object.assign(optionOf(json), { choice }))
  question.optionItems.push(...options)
  return sourceMaterials(source)
}

const textsOf = (value: unknown): string[] => (Array.isArray(value) ? value.map(String) : [])

function readPieces(question: QuestionItemModel, showText: string | null) {
  const { answerList, materialList } = readMap(showText) ?? {}
  question.conjunctionReferenceAnswer = textsOf(answerList)
  question.optionItems = textsOf(materialList).map((text, optionIndex) =>
    option({ text, selected: false, optionIndex }),
  )
}

/** Reads one material into the question. Gives it with what else is shown above it. */
function readMaterial(question: QuestionItemModel, json: JsonMap): ProcessMaterialItemModel[] {
  const item = ProcessMaterialItemModel.fromJson(json)
  const { processMaterialType, showType, showText, textType } = item
  const added: ProcessMaterialItemModel[] = []
  if (processMaterialType === ProcessMaterialTypeEnum.text.value) {
    const type = ProcessTypeIdEnum.fromValue(question.processTypeId)
    const shown = ProcessMaterialShowTypeEnum.fromValue(showType)
    const { text, multipleSelectText, conjunction } = ProcessMaterialShowTypeEnum
    if (shown === text && textType === ProcessMaterialTextTypeEnum.parse.value) question.parseText = showText
    if (shown === multipleSelectText && type === ProcessTypeIdEnum.select)
      added.push(...readChoice(question, showText))
    if (shown === conjunction && type === ProcessTypeIdEnum.conjunction) readPieces(question, showText)
  }
  return [...added, item]
}

function readProcess(process: JsonMap, answers: readonly JsonMap[]): QuestionItemModel {
  const question = new QuestionItemModel()
  question.id = textOf(process.id)
  question.processTypeId = integerOf(process.processTypeId)
  question.questionLibId = textOf(process.questionLibId)
  const content = readMap(process.content) ?? {}
  const read = (list: unknown) => mapsOf(list).flatMap(each => readMaterial(question, each))
  // What both have is taken from the question itself.
  question.answerProcessList = answers
    .filter(({ templateProcessId }) => textOf(templateProcessId) === textOf(process.templateId))
    .flatMap(({ processMaterialList }) => read(processMaterialList))
  question.optionItems = []
  question.processList = read(content.processMaterialList)
  if (question.processTypeId === ProcessTypeIdEnum.record.value) {
    question.oralEvaluate = ProcessOralEvaluateModel.fromJson(process.oralTypeVo)
    question.oralText = question.oralEvaluate?.refText ?? null
    question.oralTypeId = question.oralEvaluate?.id ?? null
    if (question.oralEvaluate) question.oralEvaluate.oralEvaluateTime = integerOf(content.processTime)
  }
  return question
}

/** Null for a reply without a paper. */
export function readPaper(data: unknown): PhoneticPaper | null {
  const paper = asMap(asMap(data)?.paperQuestionData)
  if (!paper || !Array.isArray(paper.questionsLibs)) return null
  const questions = mapsOf(paper.questionsLibs).flatMap(library => {
    const answers = mapsOf(library.answerDataJson).map(({ content }) => readMap(content) ?? {})
    return mapsOf(library.processList).map(process => readProcess(process, answers))
  })
  return { id: textOf(paper.id), name: textOf(paper.name), questions }
}

/** Whether there is something to do. What cannot be answered keeps nobody on its page. */
export function isAnswerable({ processTypeId, oralEvaluate, optionItems }: QuestionItemModel): boolean {
  const type = ProcessTypeIdEnum.fromValue(processTypeId)
  if (type === ProcessTypeIdEnum.record) return VLString.isNotEmpty(oralEvaluate?.refText)
  return type !== null && optionItems.length > 0
}

/** How what was read aloud was scored, from 0 to 100. */
export function recordingScore({ oralTypeId, evaluatedResult }: QuestionItemModel): number {
  return EvaluateTypeIdEnum.fromValue(oralTypeId) ? (evaluatedResult?.resultOverall ?? 0) : 0
}
