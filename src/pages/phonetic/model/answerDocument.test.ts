import { expect, test } from 'vitest'
import { parseJson } from '@/platform/json.ts'
import word from '@/plugins/evaluate/fixtures/singsoundWord.json'
import { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { QuestionItemModel } from '@/publicModel/QuestionItemModel.ts'
import { answerDocument, paperScore, readAnswers } from './answerDocument.ts'
import { readPaper } from './readPaper.ts'

const material = (fields: object) => JSON.stringify({ processMaterialList: [fields] })
const optionsTypeList = [
  { id: 'a', text: 'ship', answer: true, fileType: '2', optionType: 'common' },
  { id: 'b', text: 'fish' },
]
const source = [{ id: 's', text: '', fileUrl: 'http://m/1.jpg', fileType: 3, optionsTypeList }]
const order = { answerList: ['fish'], materialList: ['sh', 'f', 'i'] }
const processList = [
  {
    id: '1',
    processTypeId: 9,
    content: material({ processMaterialType: 2, showType: 3, showText: JSON.stringify(source) }),
  },
  {
    id: '2',
    processTypeId: 11,
    content: material({ processMaterialType: 2, showType: 12, showText: JSON.stringify(order) }),
  },
  {
    id: '3',
    processTypeId: 4,
    oralTypeVo: { id: 1, refText: 'ship' },
    content: material({ processMaterialType: 2, showType: 2, textType: 3, showText: 'tip' }),
  },
]

const questions = () =>
  readPaper({ paperQuestionData: { questionsLibs: [{ processList }] } })?.questions ?? []

function answered() {
  const all = questions()
  const [select, pieces, record] = all
  if (!select || !pieces || !record) throw new Error('The paper has three questions')
  const [, wrong] = select.optionItems
  Object.assign(wrong ?? {}, { selected: true })
  select.answer = false
  for (const piece of pieces.optionItems) piece.selected = true
  Object.assign(pieces, { answerData: 'fish', answer: true })
  record.evaluatedResult = OralEvaluatedItemV2.fromJson({ ...word, audioUrl: 'http://m/1.wav' })
  record.answer = true
  return all
}

test('a file that a choice asks about stands above its options', () => {
  const [select] = questions()
  expect(
    select?.processList.map(({ processMaterialType, mediaUrl }) => [processMaterialType, mediaUrl]),
  ).toEqual([
    [4, 'http://m/1.jpg'],
    [2, null],
  ])
  expect(select?.optionItems.map(({ fileType }) => fileType)).toEqual([2, null])
})

test('what was handed in is found again, and one entry that cannot be read leaves the others', () => {
  const document = parseJson(JSON.stringify(answerDocument(answered())))
  expect(document).toMatchObject([{}, {}, { audioUrl: 'http://m/1.wav' }])
  const whole = questions()
  readAnswers(whole, document)
  expect(whole.map(each => each.toJson())).toEqual(answered().map(each => each.toJson()))
  expect(paperScore(whole)).toBe(paperScore(answered()))

  const damaged = questions()
  readAnswers(damaged, Object.assign([...Object(document)], { 0: { ext: { choiceList: [] } }, 1: null }))
  expect(damaged.map(({ answer }) => answer)).toEqual([null, null, true])
})

test('a film between the questions takes no points away', () => {
  expect(paperScore([new QuestionItemModel(), ...answered()])).toBe(paperScore(answered()))
})
