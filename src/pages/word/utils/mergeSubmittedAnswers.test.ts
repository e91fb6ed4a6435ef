import { expect, test } from 'vitest'
import { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { mergeSubmittedAnswers } from './mergeSubmittedAnswers.ts'

const right = { flag: true, wrongNum: 0 }
const wrong = { flag: true, wrongNum: 2 }

const cases: [type: number, document: unknown, results: object[]][] = [
  [1, [{ wordId: 'a', score: 72.5 }], [{ score: 72.5 }, { score: null }]],
  [
    2,
    { a: wrong },
    [
      { answer: true, wrongNum: 2 },
      { answer: false, wrongNum: 0 },
    ],
  ],
  [
    4,
    { a: right, b: { flag: false } },
    [
      { answer: true, wrongNum: 0 },
      { answer: false, wrongNum: 1 },
    ],
  ],
  [
    18,
    { a_0: right, a_1: wrong, b_0: right },
    [
      { answer: true, wrongNum: 2 },
      { answer: true, wrongNum: 0 },
    ],
  ],
  [7, { a: right }, [{ answer: false }, { answer: false }]],
]

test.each(cases)('words get what was handed in for the way %i', (type, document, results) => {
  const words = ['a', 'b'].map(id => WordDetailsModel.fromJson({ id }))
  mergeSubmittedAnswers(words, type, JSON.stringify(document))
  expect(words).toMatchObject(results)
})
