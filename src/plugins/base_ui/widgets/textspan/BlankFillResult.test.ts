import { expect, test } from 'vitest'
import { BlankFillResult } from './BlankFillResult.ts'
import { BlankInfo } from './BlankInfo.tsx'

const [right, wrong, partly, empty] = ['回答正确', '回答错误', '回答不准确', '未作答']

test.each([
  ['  ', ['hello'], [], [empty, 0]],
  ['Hello.', ['hello'], [], [right, 1]],
  ['I ’m', ["I'm"], [], [right, 1]],
  ['I`m', ["I'm"], [], [right, 1]],
  ['I´m', ['I’m'], [], [right, 1]],
  ['a cafe', ['a café'], [], [right, 1]],
  ['well—known', ['well-known'], [], [right, 1]],
  ['too……to', ['too...to'], [], [right, 1]],
  ['apple', ['apple\u200b'], [], [right, 1]],
  ['ki\u2006te', ['kite'], [], [right, 1]],
  ['hello !', ['hello'], [], [right, 1]],
  ['How  are   you ?', ['How are you?'], [], [right, 1]],
  ['.', ['?', ''], [], [wrong, 0]],
  ['?', ['?'], [], [right, 1]],
  ['你好，世界。', ['你好,世界'], [], [right, 1]],
  ['Wait...what?', ['Wait...what?'], [], [right, 1]],
  ['Stop it !', ['Stop it !'], [], [right, 1]],
  ['red apple', ['x'], ['apple&red'], [partly, 0.75]],
  ["it's red", ['x'], ['It’s&red'], [partly, 0.75]],
  ['red apple', ['x'], ['pear/big&red&apple'], [partly, 0.5]],
  ['apple', ['x'], ['big&red&apple'], [wrong, 0]],
  ['a', ['x'], ['a&a'], [wrong, 0]],
])('%j against %j and the keywords %j is %j', (text, answers, keywords, result) => {
  const { text: name, correctPartScoreRate } = BlankFillResult.computedFillResult(answers, text, keywords)
  expect([name, correctPartScoreRate]).toEqual(result)
})

test.each([
  [['went', 'house'], ['went home'], [partly, 0.5]],
  [['went', 'home'], [' went  home'], [right, 1]],
  [['too', 'to'], ['too … to'], [right, 1]],
  [['either', 'or'], ['either...or'], [right, 1]],
  [['', null], ['went home'], [empty, 0]],
  [[], ['went home'], [empty, 0]],
  [['x', 'y'], ['went home'], [wrong, 0]],
  [[...'abcdefghix'], ['a b c d e f g h i j'], [partly, 0.9]],
  [[...'abcdefghij'], ['a b c d e f g h i j'], [right, 1]],
])('a sentence with the blanks %j against %j is %j', (texts, answers, result) => {
  const blanks = texts.map(text => new BlankInfo(null, text))
  const { text: name, correctPartScoreRate } = BlankFillResult.computedFillsResult(answers, blanks, null)
  expect([name, correctPartScoreRate]).toEqual(result)
  expect(blanks.every(blank => blank.fillResult !== null)).toBe(true)
})

test('keywords alone earn a blank no share of its sentence', () => {
  const blank = new BlankInfo(null, 'red apple')
  const result = blank.getFillResult(['x'], ['apple&red'], { saveResult: true })
  expect([result.text, result.correctPartScoreRate, blank.fillResult]).toEqual([partly, 0, result])
})
