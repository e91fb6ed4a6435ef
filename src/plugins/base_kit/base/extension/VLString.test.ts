import { describe, expect, test } from 'vitest'
import type { StringRange } from './StringRange.ts'
import { VLString } from './VLString.ts'

test('only null, the empty text and "null" are blank', () => {
  expect([null, undefined, '', 'null', ' ', 'Null'].map(VLString.isNotEmpty)).toEqual([
    false,
    false,
    false,
    false,
    true,
    true,
  ])
})

test.each([
  ['0', 0],
  [' 3.50 ', 3.5],
  ['-1e2', -100],
  ['', null],
  ['12a', null],
  ['0x10', null],
])('the real number of "%s" is %s', (text, number) => {
  expect(VLString.toDouble(text)).toBe(number)
})

test('a long row of digits that is no number after all is read at once', () => {
  expect(VLString.toDouble(`${'1'.repeat(200_000)}x`)).toBeNull()
})

describe('bracketed alternatives', () => {
  test.each([
    ["I [am/'m] here", {}, "I 'm here"],
    ["I [am/'m] here", { returnRef: false }, 'I am here'],
    ['[a/]', {}, ''],
    ['[a/]', { isSave: true }, '[a/]'],
    ['[a/b/c]', {}, ''],
    ['[abc]', {}, '[abc]'],
    ['[a\nb/c] [d/e]', {}, '[a\nb/c] e'],
  ])('%j with %j is resolved to %j', (text, options, result) => {
    expect(VLString.convertRemoveNum(text, options)).toBe(result)
  })

  test('what is shown is recorded where it stands in the result, once for equal groups', () => {
    const ranges: StringRange[] = []
    expect(VLString.convertRemoveText('say [hello/hi] [a\\b/c], [hello/hi]', ranges)).toBe(
      'say hello a/b, hello',
    )
    expect(ranges.map(range => range.toJson())).toEqual([
      { start: 4, end: 9, text: 'hello' },
      { start: 10, end: 13, text: 'a/b' },
    ])
  })
})

test('phone annotations give the shown text or the reference, and the phones of each reference', () => {
  const phones = new Map<string, string>()
  const text = 'I {read?red/r eh d} {lead/l eh d}{x}.'
  expect(VLString.setPhones(text, { phones })).toBe('I read lead.')
  expect(VLString.setPhones(text, { isRef: true })).toBe('I red lead.')
  expect([...phones]).toEqual([
    ['red', 'r eh d'],
    ['lead', 'l eh d'],
  ])
})

test.each([
  ['Hello,', ['Hello', ',']],
  ['"Hi!"', ['"', 'Hi', '!', '"']],
  ["don't", ["don't"]],
  ['..', ['.', '.']],
  ['', []],
])('the punctuation of %j comes off as %j', (text, parts) => {
  expect(VLString.endsWithPunctuation(text)).toEqual(parts)
})

test('phone codes and symbols', () => {
  expect(['y uw', 'iy', 'zz', 'null', null].map(VLString.phoneticMapping)).toEqual([
    'ju:',
    'iː',
    'zz',
    '',
    '',
  ])
  expect([' iː ', 'g', '\u0261', 'xyz '].map(VLString.phonemeMapping)).toEqual(['iy', 'g', 'g', 'xyz '])
  expect(['g', '\u0261', ' θ ', 'xyz', ''].map(VLString.filterPhonetic)).toEqual([
    true,
    false,
    true,
    false,
    true,
  ])
})

test('patterns are trimmed off both ends until none is left', () => {
  expect(VLString.trimString('aaba', 'a')).toBe('b')
  expect(VLString.trimString('aaa', 'aa')).toBe('a')
  expect(VLString.trimStrings('.,!Hi!,.', ['.', ',', '!'])).toBe('Hi')
})

test('labels go and what they hold stays', () => {
  expect(VLString.removeLabel('<b>[x]</b><br/>')).toBe('x')
})

test('times', () => {
  expect([59, 3600, 360000].map(VLString.formatTime)).toEqual(['00:59', '01:00:00', '100:00:00'])
  expect([65.7, 599.9].map(VLString.timeStringBySeconds)).toEqual(['01:05', '09:59'])
  expect(VLString.timeStringByDuration(61 * 60_000)).toBe('61:00')
})

test('an item number ends with a point, a numeric text is a number throughout', () => {
  expect([' 12. ', 'a.', '1', '.', null].map(VLString.isNumber)).toEqual([true, false, false, false, false])
  expect(['-1.5e3', '1.', ''].map(VLString.isNumeric)).toEqual([true, false, false])
})

test('merging keeps the separators of empty texts after the first one', () => {
  expect(VLString.vlMerge([null, 'a', null, 'b'], '/')).toBe('a//b')
  expect(VLString.vlMerge(['a', ''], ',')).toBe('a,')
})

test('only a word with nothing but a first capital is lower-cased', () => {
  expect(VLString.processList(['Apple', 'A', 'iPhone', 'ABC', ''])).toEqual([
    'apple',
    'a',
    'iPhone',
    'ABC',
    '',
  ])
})
