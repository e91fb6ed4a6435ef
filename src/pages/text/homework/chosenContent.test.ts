import { expect, test } from 'vitest'
import { ReadingData } from '../model/ReadingData.ts'
import { choicesOf, chosenParagraphs, chosenSentences } from './chosenContent.ts'

const text = {
  id: 'T1',
  originalText: 'One. #Two. #Three.',
  originalTextV2: 'One. #Two. #Three.',
  translatedTextV2: '一。',
  sentences: ['One.', 'Two.', 'Three.'].map((originalText, index) => ({
    id: `s${index + 1}`,
    originalText,
    translatedText: `第${index + 1}句`,
    sectionBeginTime: index * 3,
    sectionEndTime: index * 3 + 3,
  })),
}

const choose = (practiceType: number, choice: object) => {
  const paperQuestionIds = JSON.stringify({
    materialParams: [{ practiceType: 9 }, { practiceType, ...choice }],
  })
  return choicesOf(paperQuestionIds, practiceType)
}

test('sentences come in the order of the teacher, without those that the text does not have', () => {
  const chosen = chosenSentences(ReadingData.fromJson(text), choose(2, { sentenceIds: ['s3', 's1', 'x'] }))
  expect(chosen.map(({ id }) => id)).toEqual(['s3', 's1'])
  expect(choicesOf(null, 2)).toEqual([])
  expect(choicesOf('s1,s2', 2)).toEqual([])
})

const listed = (...sentenceIds: string[]) => ({ paragraphs: [{ paragraphId: 'p1', sentenceIds }] })

const paragraphs: [name: string, choice: object, more: object, expected: object[]][] = [
  [
    'from the first to the last sentence; translations with too few pieces are those of the sentences',
    listed('s3', 's1'),
    {},
    [
      {
        id: 'p1',
        originalText: 'One. Two. Three.',
        translatedText: '第1句 第2句 第3句',
        sectionBeginTime: 0,
        sectionEndTime: 9,
      },
    ],
  ],
  ['none of its sentences', listed('x'), {}, []],
  [
    'the whole text',
    { paragraphType: 1 },
    {},
    [{ id: 'T1', originalText: 'One. Two. Three.', sectionEndTime: 9 }],
  ],
  ['a text of unknown length', { paragraphType: 1 }, { sentences: [] }, [{ oralEvaluateTime: 300 }]],
]

test.each(paragraphs)('a paragraph is put together: %s', (_, choice, more, expected) => {
  const found = chosenParagraphs(ReadingData.fromJson({ ...text, ...more }), choose(1, choice))
  expect(found).toMatchObject(expected)
  expect(found).toHaveLength(expected.length)
})
