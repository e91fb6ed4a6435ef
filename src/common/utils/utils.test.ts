import { createRoot } from 'react-dom/client'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { Base64Util } from './Base64Util.ts'
import { DateUtil } from './data/DateUtil.ts'
import { FormatUtil } from './FormatUtil.ts'
import { StringUtils } from './StringUtils.ts'
import { TimeUtils } from './TimeUtils.ts'
import { WordUtils } from './WordUtils.tsx'

test.each([
  [12.9, 12],
  ['42', 42],
  ['4.2', 0],
  [null, 0],
  [Number.NaN, 0],
])('readInt of %j is %j', (value, expected) => {
  expect(StringUtils.readInt(value)).toBe(expected)
})

test.each([
  ['A. apple', 'apple'],
  ['AB. apple', 'AB. apple'],
  ['apple', 'apple'],
  ['A.', 'A.'],
  ['A.12', '12'],
  ['A.a.m.', 'a.m.'],
  ['a.m.', 'a.m.'],
  ['3.5 km', '3.5 km'],
  [null, null],
])('the option %j without its label is %j', (text, expected) => {
  expect(StringUtils.getBehind(text)).toBe(expected)
})

test.each([
  [null, '0'],
  [999, '999'],
  [1000, '1K'],
  [1050, '1.1K'],
  [12345, '12.3K'],
])('%j counts as %j', (count, expected) => {
  expect(StringUtils.unitConversion(count)).toBe(expected)
})

test('a drawn number is any of the range but the excluded one', () => {
  const drawn = new Set(Array.from({ length: 200 }, () => StringUtils.getRandom(3, 1)))
  expect([...drawn].sort()).toEqual([0, 2])
  expect(StringUtils.getRandom(1, 0)).toBe(0)
})

test.each([
  [0, '0 B'],
  [-5, '0 B'],
  [1023, '1023 B'],
  [1025, '1 KB'],
  [1100, '1.07 KB'],
  [1536, '1.5 KB'],
  [1048575, '1024.00 KB'],
  [1048576, '1 MB'],
  [1024 ** 6, '1024 PB'],
])('%j bytes are %j', (size, expected) => {
  expect(FormatUtil.formatFileSize(size)).toBe(expected)
})

describe('on a Wednesday afternoon', () => {
  beforeEach(() => {
    vi.useFakeTimers({ now: new Date(2024, 4, 15, 14, 0) })
  })
  afterEach(() => {
    vi.useRealTimers()
  })

  test.each([
    ['2024-05-15T08:30:00', '今天08:30'],
    ['2024-05-16 00:05:00', '明天00:05'],
    ['2024-05-18 08:30', '3天后08:30'],
    ['2024-05-22 08:30', '一周后08:30'],
    ['2024-05-14 21:05', '昨天21:05'],
    ['2024-05-09 21:05', '6天前21:05'],
    ['2024-05-25 21:05', '05/25 21:05'],
    ['soon', ''],
  ])('%j is %j', (text, expected) => {
    expect(TimeUtils.formatEndDate(text, { returnYear: false })).toBe(expected)
  })

  test.each([
    ['2024-05-15 14:30', false],
    ['2024-05-15 19:00', true],
    ['2024-05-16 14:00', false],
    ['2024-05-15 09:00', false],
    ['', false],
  ])('less than a day until %j: %j', (text, expected) => {
    expect(TimeUtils.lessOneDay(text)).toBe(expected)
  })
})

test('dates and durations in the words of the product', () => {
  expect(DateUtil.transformDateString('2024-03-05T07:08:09')).toBe('2024/03/05 07:08')
  expect(DateUtil.transformDateString('null')).toBeNull()
  expect(DateUtil.transformDateString('soon')).toBe('soon')
  expect([3725, 3600, 59].map(DateUtil.formatTime)).toEqual(['1时2分05秒', '1时0分00秒', '0分59秒'])
})

test('a promotion link gives up what it carries', () => {
  const payload = '{"action":"dub"}'
  expect(Base64Util.decodeBase64(`vl-app://promote-page?promotion=${btoa(payload)}`)).toBe(payload)
  expect(() => Base64Util.decodeBase64('vl-app://promote-page')).toThrow()
})

const shown = (...meanings: Parameters<typeof WordUtils.showTranslate>) => {
  const place = document.createElement('div')
  createRoot(place).render(WordUtils.showTranslate(...meanings))
  return place.textContent
}

test('a word shows the meaning of its textbook before all others', () => {
  const translate = '[{"pos":"0","translate":"苹果"},{"pos":"12","translate":"能"}]'
  expect(shown('甲', '乙', ' 丙；丁，戊 ', translate)).toBe(' 丙;丁,戊')
  expect(shown('甲', '乙', 'null', translate)).toBe(' 乙')
  expect(shown('甲', '', null, translate)).toBe('n. 苹果\nmodal v. 能\n')
  expect(shown('甲', '', null, '{"pos":')).toBe(' 甲')
  expect(WordUtils.showTranslate('', 'null', 'null', 'null')).toBeNull()
  expect(WordUtils.getDerivativeWords('苹果 [apples] [x]')).toBe('[apples]')
})
