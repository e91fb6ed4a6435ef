import { expect, test } from 'vitest'
import { fillGaps } from './fillGaps.ts'
import { matchPieces } from './matchPieces.ts'
import type { RichStyle } from './RichStyle.ts'
import { RichWord } from './RichWord.ts'
import { VLRichText } from './VLRichText.tsx'
import { WordItemScore } from './WordItemScore.ts'

const base = { color: 'base' }
const names: Record<string, string> = {
  '#ff3c30ff': 'red',
  '#ffa516ff': 'amber',
  '#1dc060ff': 'green',
  base: 'base',
}
const brief = (runs: readonly RichStyle[]) =>
  runs.map(({ text, style }) => [text, names[String(style?.color)] ?? null])

const scored = (text: string, scores: [string, number][]) =>
  new VLRichText(
    text,
    scores.map(([word, score]) => new WordItemScore(word, score)),
    base,
  ).getRichStyleList()

test('a sentence splits into words and punctuation, Chinese into characters', () => {
  const words = (text: string) => RichWord.splitSentences(text, 80).map(item => item.word)
  expect(words('<b>Hello</b>,  Tom’s!')).toEqual(['Hello', ',', "Tom's", '!'])
  expect(words('你好。<br>[go/went] home')).toEqual(['你', '好', '。', 'go', 'home'])
  expect(words('<c>My <b>Day</b></c>I get up')).toEqual(['My', 'Day', 'I', 'get', 'up'])
})

test('each word takes the colour of its score, the rest that of the text', () => {
  expect(
    brief(
      scored('I like it.', [
        ['I', 90],
        ['like', 70],
        ['it', 50],
      ]),
    ),
  ).toEqual([
    ['I ', 'green'],
    ['like ', 'amber'],
    ['it', 'red'],
    ['.', 'base'],
  ])
})

test('a word that a run does not hold waits for the next one, and an indentation stays', () => {
  expect(brief(scored('        Good <b>day</b>', [['day', 90]]))).toEqual([
    ['        ', null],
    ['Good ', 'base'],
    ['day', 'green'],
  ])
})

test('a word with some letters marked has one colour, and those behind it have theirs', () => {
  const text = 'A <b>sh</b>ip, a c<i>a</i>t <b>sh</b>e.'
  const words = ['A', 'ship', 'a', 'cat', 'she'].map((word, index): [string, number] => [
    word,
    50 + 20 * (index % 3),
  ])
  expect(brief(scored(text, words))).toEqual([
    ['A ', 'red'],
    ['sh', 'amber'],
    ['ip', 'amber'],
    [', ', 'base'],
    ['a ', 'green'],
    ['c', 'red'],
    ['a', 'red'],
    ['t ', 'red'],
    ['sh', 'amber'],
    ['e', 'amber'],
    ['.', 'base'],
  ])
})

test('a text is coloured once', () => {
  const text = new VLRichText('Hi', [new WordItemScore('Hi', 90)], base)
  expect([text.getRichStyleList(), text.getRichStyleList()].map(brief)).toEqual([
    [['Hi', 'green']],
    [['Hi', 'base']],
  ])
})

test('a centred line keeps its markup under the colours, at every drawing', () => {
  const [line, ...others] = scored('<c>Good <b>morning</b>.</c>', [
    ['Good', 90],
    ['morning', 50],
  ])
  if (!line) throw new Error('no line')
  expect([line.type, others.length]).toEqual(['center', 0])
  const expected = [
    ['Good ', 'green'],
    ['morning', 'red'],
    ['.', 'red'],
  ]
  expect([matchPieces(line), matchPieces(line)].map(brief)).toEqual([expected, expected])
  expect(matchPieces(line)[1]?.style?.fontWeight).toBe(700)
})

test('a right-aligned line shows what no score covers', () => {
  const [line] = scored('<r>Yours, Li Hua.</r>', [
    ['Yours', 90],
    ['Li', 50],
  ])
  if (!line) throw new Error('no line')
  expect(brief(fillGaps(line, line.text))).toEqual([
    ['Yours', 'green'],
    [', ', 'red'],
    ['Li ', 'red'],
    ['Hua.', 'base'],
  ])
})

test('the pinyin of a word is not taken for a word', () => {
  const runs = scored('<ruby>中<rt>zhong a</rt></ruby> a', [['a', 90]])
  expect(brief(runs)).toEqual([
    ['中<rt>zhong a</rt>', 'base'],
    [' ', 'base'],
    ['a', 'green'],
  ])
})
