import { expect, test } from 'vitest'
import type { JsonMap } from '@/platform/json.ts'
import { WordSelect } from './WordSelect.ts'
import { WriteDetailModel } from './WriteDetailModel.ts'

/** A paper with one question of 3 marks. */
function paperWith(type: string, titleType: JsonMap, content: string | null = null) {
  const lib = { id: 'l1', totalScore: 3, titleType }
  const question = { id: 'q1', type, content, writtenLibList: [lib] }
  return WriteDetailModel.fromJson({
    id: 'p1',
    writtenTitleBaseList: [{ id: 't1', totalScore: 3, writtenList: [question] }],
  })
}

function answer(paper: WriteDetailModel, ...texts: string[]) {
  const [question] = paper.titles[0]?.questions ?? []
  const [lib] = question?.libs ?? []
  question?.blankInfoListOfAllLib.forEach((blank, index) => {
    blank.text = texts[index] ?? null
  })
  lib?.setAnswerResultOnMultiFill()
  return paper
}

/** The result, its points, and the same once the answer was stored and read again. */
function marksOf(paper: WriteDetailModel) {
  const stored: JsonMap = JSON.parse(JSON.stringify(paper.answerJson))
  const again = paper.copyWith()
  again.setAnswerBy(stored)
  const marks = ({ libs: [lib] }: WriteDetailModel) => [lib?.answerResult?.text ?? open, lib?.answerScore]
  expect(marks(again)).toEqual(marks(paper))
  return marks(paper)
}

const [right, wrong, partly, open] = ['回答正确', '回答错误', '回答不准确', '未作答']

test.each<[typed: string, answers: string[], result: string | undefined, points: number]>([
  ['BEAUTIFUL', ['beautiful'], right, 3],
  ['beautifull', ['beautiful'], wrong, 0],
  ['I’m fine', ["I'm fine"], right, 3],
  ["I'm fine", ['I’m fine'], right, 3],
  ["don't", ['do not', "don't"], right, 3],
  ['“Yes，I do。”', ['"Yes, I do."'], right, 3],
  [' on  the   left ', ['on the left'], right, 3],
  ['Who are you ?', ['Who are you?'], right, 3],
  ['at 7：30', ['at 7:30'], right, 3],
  ['ｋｉｔｅ', ['kite'], right, 3],
  ['kite.', ['kite'], right, 3],
  ['Really！', ['really'], right, 3],
  ['C#', ['C#'], right, 3],
  ['C', ['C#'], wrong, 0],
  ['in 2008', ['in 2008.'], right, 3],
  ['2018', ['2008'], wrong, 0],
  ['3.5', ['3.5'], right, 3],
  ['well…', ['well...'], right, 3],
  ['  ', ['kite'], open, 0],
  ['', ['kite'], open, 0],
])('%j for %j: %s, %d points', (typed, answers, result, points) => {
  for (const type of ['4', '5']) {
    expect(marksOf(answer(paperWith(type, { answers }, 'A <t>1</t>.'), typed))).toEqual([result, points])
  }
  expect(marksOf(answer(paperWith('6', { answers, text: 'A <t></t>.' }), typed))).toEqual([result, points])
  expect(marksOf(answer(paperWith('8', { answers }), typed))).toEqual([result, points])
})

test.each([
  [['is', 'playing'], right, 3],
  [['is', 'plays'], partly, 1.5],
  [['', 'playing'], partly, 1.5],
  [['was', 'plays'], wrong, 0],
  [['', ''], open, 0],
])('two blanks with %j: %s, %d points', (typed, result, points) => {
  const paper = paperWith('6', { answers: ['is playing'], text: 'He <t>1</t> <t>2</t>.' })
  expect(marksOf(answer(paper, ...typed))).toEqual([result, points])
})

test('a "#" in one of several blanks stays there', () => {
  const paper = paperWith('6', { answers: ['C# code'], text: '<t></t> <t></t>' })
  expect(marksOf(answer(paper, 'C#', 'code'))).toEqual([right, 3])
})

test.each([
  ['It is hot and dry.', right, 3],
  ['it is dry, and very hot', partly, 2.3],
  ['It is hot', partly, 1.5],
  ['No idea', wrong, 0],
  [' ', open, 0],
])('after a reading %j: %s, %d points', (typed, result, points) => {
  const paper = paperWith('13', { answers: ['It is hot and dry'], keys: ['hot&dry', 'is&hot&sunny'] })
  for (const lib of paper.libs) {
    lib.fillText = typed
    lib.setAnswerResultOnFreeText()
  }
  expect(marksOf(paper)).toEqual([result, points])
})

test.each([
  ['AC', right, 3],
  ['A', partly, 0],
  ['AB', wrong, 0],
  ['B', wrong, 0],
  ['', open, 0],
])('options %j, of which A and C are right: %s, %d points', (chosen, result, points) => {
  const optionsTypeList = [...'ABC'].map(letter => ({
    id: letter,
    text: `${letter}. x`,
    answer: letter !== 'B',
  }))
  const paper = paperWith('12', { optionsTypeList })
  for (const lib of paper.libs) {
    for (const option of lib.titleType?.optionsTypeList ?? [])
      option.isChoice = chosen.includes(option.id ?? ' ')
    lib.setAnswerResultOnChoice()
  }
  expect(marksOf(paper)).toEqual([result, points])
})

test.each([
  ['I like apples.', 'I like apples', right],
  ['I like apples.', 'apples like I', wrong],
  ['I like apples.', 'I like', wrong],
  ['1. I get up at 7.', 'I get up at 7', right],
  ['We met  in 2008', 'We met in 2008', right],
  ['Are you OK ?', 'Are you OK', right],
  ["These are the boys' .", "These are the boys'", right],
  ['I like apples.', '', open],
  ['Today I am well.', 'I am well Today', right],
  ['Today I am well.', 'I Today am well', wrong],
  ['Yesterday, we flew kites.', 'we flew kites Yesterday,', right],
  ['I fly big kites.', 'I fly kites', wrong],
])('the words of %j as %j: %s', (text, placed, result) => {
  const paper = paperWith('11', {
    text,
    answers: ['I am well today.', 'We flew kites yesterday.', 'I fly kites.'],
  })
  for (const lib of paper.libs) {
    const words = placed.split(' ').filter(word => word !== '')
    if (lib.titleType) lib.titleType.answerWordList = words.map(word => new WordSelect(word))
    lib.setAnswerResultOnMakeSentence()
  }
  expect(marksOf(paper)).toEqual([result, result === right ? 3 : 0])
})
