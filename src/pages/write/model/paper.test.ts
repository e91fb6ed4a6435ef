import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { WriteUtils } from '../WriteUtils.ts'
import { WriteDetailModel } from './WriteDetailModel.ts'

const libs = (ids: string, titleType = {}) => [...ids].map(id => ({ id, totalScore: 2.3, titleType }))
const paperOf = (...titles: object[]) =>
  WriteDetailModel.fromJson({
    id: 'p1',
    writtenTitleBaseList: titles.map((title, id) => ({ id: `t${id}`, ...title })),
  })

test('blanks go to the libs of their marks, empty marks too, with the number of the paper', () => {
  const content = 'He <t></t> to <t><80>x</t> school <t> <0>x</t>. <t>one too many</t>'
  const paper = paperOf(
    { writtenList: [{ type: '1', writtenLibList: libs('ab') }] },
    { writtenList: [{ type: '2', content, writtenLibList: libs('cde') }] },
  )
  const blanks = paper.titles[1]?.questions[0]?.blankInfoListOfAllLib
  expect(blanks?.map(({ infoId, number, width }) => [infoId, number, width])).toEqual([
    ['c', 3, null],
    ['d', 4, 80],
    ['e', 5, null],
  ])
})

test.each([
  ['What is it?', '1.What is it?'],
  ['3. What is it?', '1. What is it?'],
  ['3.5 million people …', '1.3.5 million people …'],
  [null, '1.\n'],
  ['See <image:1>', '1.See \n<image:1>'],
  ['See\n\nthis\n\n<image:1>', '1.See\n\nthis\n<image:1>'],
])('the stem %j as lib 1 is %j', (text, shown) => {
  const questionOf = (type: string) => ({ type, writtenLibList: libs('a', { text }) })
  const questions = paperOf({ writtenList: ['1', '9', '11'].map(questionOf) }).titles[0]?.questions ?? []
  WriteUtils.setNumber(questions.slice(0, 1))
  WriteUtils.setNumber(questions.slice(1))
  expect(questions.map(({ libs: [lib] }) => lib?.titleType?.text)).toEqual([shown, text, text])
})

test('the points of a paper add up to one decimal, and its share of right answers is a whole percentage', () => {
  const optionsTypeList = [{ id: 'o', text: 'A. x', answer: true }]
  const paper = paperOf({
    totalScore: 10,
    writtenList: [{ type: '1', writtenLibList: libs('abcdefgh', { optionsTypeList }) }],
  })
  for (const lib of paper.libs.slice(0, 3)) {
    for (const option of lib.titleType?.optionsTypeList ?? []) option.isChoice = true
    lib.setAnswerResultOnChoice()
  }
  paper.refreshFinishedAndTotalLibsCount()
  expect(paper).toMatchObject({ finishedLibsCount: 3, totalLibsCount: 8 })
  expect(paper.answerJson).toMatchObject({ score: 6.9, totalScore: 10, accuracy: 38 })
  expect(paper.copyWith().libs.some(lib => lib.isTouched)).toBe(false)
})

test('the same answers are the same document, whichever questions the pupil has looked at', () => {
  const paper = paperOf({ writtenList: [{ type: '4', content: 'a <t></t>', writtenLibList: libs('a') }] })
  const document = JSON.stringify(paper.answerJson)
  void paper.titles[0]?.questions[0]?.blankInfoListOfAllLib
  expect(JSON.stringify(paper.answerJson)).toBe(document)
})

test('a paper tells which value has the wrong form, and its pictures may come as a text', () => {
  const questionWith = (fields: object) => paperOf({ writtenList: [fields] }).titles[0]?.questions[0]
  expect(() => questionWith({ totalScore: 5 })).toThrow('"totalScore"')
  expect(() => questionWith({ fileList: '[{' })).toThrow('"fileList"')
  expect(questionWith({ fileList: '[{"fileUrl":"a.png","width":"80"}]' })?.fileList).toMatchObject([
    { fileUrl: 'a.png', width: 80 },
  ])
  expect(questionWith({ fileList: '', testPointList: [1] })).toMatchObject({
    fileList: [],
    testPointList: null,
  })
})

test('the answers on the phone belong to the pupil, the paper and the item', () => {
  logIn('u9')
  expect(paperOf().cacheKey('i3')).toBe('write_group_p1_u9_i3')
  expect(paperOf().cacheKey('')).toBe('write_group_p1_u9')
})

test('the lines of a matching question are those of the answers', () => {
  const options = [
    { id: 'x', text: 'A. kite', answer: true },
    { id: 'y', text: 'B. boat' },
  ]
  const paper = paperOf({
    writtenList: [
      { id: 'q', type: '9', writtenLibList: libs('abc', { text: '1. 风筝', optionsTypeList: options }) },
    ],
  })
  const line = (id: string, option: string) => ({ id, selectOptionList: [{ id: option }] })
  const libList = [line('a', 'x'), line('c', 'y'), line('nobody', 'x'), 'odd']
  paper.setAnswerBy({ titleList: [null, { id: 't0', writtenList: [{ id: 'q', libList }] }] })
  const data = paper.titles[0]?.questions[0]?.dataOfReviewLink(true)
  expect(data?.first.map(({ text }) => text)).toEqual(['风筝', '风筝', '风筝'])
  expect(data?.second.map(({ text }) => text)).toEqual(['kite', 'boat'])
  expect(data?.third).toEqual([
    { leftId: 'a', rightId: 'x', isRight: true, label: '1' },
    { leftId: 'c', rightId: 'y', isRight: false, label: '3' },
  ])
})
