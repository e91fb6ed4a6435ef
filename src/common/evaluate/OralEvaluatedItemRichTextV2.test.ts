import { expect, it } from 'vitest'
import { OralEvaluatedItemWordScoreV2 } from '@/plugins/evaluate/OralEvaluatedItemWordScoreV2.ts'
import { argbToCss } from '@/toolkit/color.ts'
import { OralEvaluatedItemRichTextV2 } from './OralEvaluatedItemRichTextV2.ts'

const marks: Record<string, string> = {
  [argbToCss(0xffff3c30)]: 'weak',
  [argbToCss(0xffffa516)]: 'fair',
  [argbToCss(0xff1dc060)]: 'good',
}

/** "like:fair" for a coloured run, the plain text for any other. */
const colored = (text: string, scores: Record<string, number>) => {
  const words = Object.entries(scores).map(each => new OralEvaluatedItemWordScoreV2(...each))
  const runs = new OralEvaluatedItemRichTextV2(text, words, { fontSize: 16 }).getRichStyleList()
  return runs
    .flatMap(run => run.children ?? run)
    .map(({ text: part, style }) => [part, marks[String(style?.color)]].filter(Boolean).join(':'))
}

it.each<[string, string, Record<string, number>, string[]]>([
  [
    'finds a word without the punctuation of the engine',
    'I like it.',
    { I: 92, like: 71, 'it.': 48 },
    ['I :good', 'like :fair', 'it:weak', '.'],
  ],
  [
    'finds a word whatever marks the engine puts around it',
    '“Oh,” said (small) Tom',
    { '"Oh，"': 90, '-': 90, said: 90, '（small）': 50, Tom: 90 },
    ['“', 'Oh:good', ',” ', 'said :good', '(', 'small:weak', ') ', 'Tom:good'],
  ],
  [
    'reads a curly apostrophe as a plain one',
    'I’m late, it’s 8',
    { "I'm": 90, late: 50, 'it’s': 90 },
    ["I'm :good", 'late:weak', ', ', "it's :good", '8'],
  ],
  [
    'colours the spoken part of an alternative',
    'At [8/eight] now',
    { At: 90, eight: 50 },
    ['At :good', 'eight :weak', 'now'],
  ],
  [
    'colours a word that is spelt otherwise than it sounds',
    'I {read?red/r eh d} on a red sofa',
    { I: 90, red: 50, on: 90, a: 70, 'red,': 90 },
    ['I :good', 'read :weak', 'on :good', 'a :fair', 'red :good', 'sofa'],
  ],
  ['passes over what only stands for a bracket', '[Tom/] and Tom', { Tom: 90 }, ['Tom', ' and ', 'Tom:good']],
  ['finds a word right behind such a one', '[a/] x] [Tom/]Tom', { Tom: 90 }, ['a', ' x] Tom', 'Tom:good']],
  [
    'colours within a centred line',
    '<c>Good morning</c>',
    { Good: 90, 'morning.': 50 },
    ['Good :good', 'morning:weak'],
  ],
  ['leaves a text without scores as it is', 'At [8/eight] now', {}, ['At ', '8', ' now']],
])('%s', (_, text, scores, expected) => {
  expect(colored(text, scores)).toEqual(expected)
})

it('finds a word with a long row of marks in it at once', () => {
  expect(colored('Hi Tom', { [`Hi${'!'.repeat(400_000)}Hi`]: 90 })).toEqual(['Hi Tom'])
})

it.each([
  [59.9, 0xffff3c30],
  [60, 0xffffa516],
  [84.9, 0xffffa516],
  [85, 0xff1dc060],
  [Number.NaN, 0xff1dc060],
  [-100, 0xff1976ff],
  [-4, 0xff93a2aa],
  [-10, 0xffff3c30],
])('gives the score %d its colour', (score, color) => {
  expect(new OralEvaluatedItemWordScoreV2('go', score).color).toBe(color)
})
