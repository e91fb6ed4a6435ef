import { afterEach, expect, test, vi } from 'vitest'
import { DateUtil } from './DateUtil.ts'
import { JsonUtils } from './JsonUtils.ts'
import { VLBriefTimerMixin } from './VLBriefTimer.ts'
import { VLDebounceLimit } from './VLDebounceLimit.ts'

afterEach(() => void vi.useRealTimers())

test.each([
  ['yyyy-MM-dd HH:mm:ss', '2024-03-05 07:08:09'],
  ['yy/M/d', '24/3/5'],
  ['HH:mm:ss.SSS', '07:08:09.04'],
])('%s gives %s', (format, text) => {
  expect(DateUtil.formatDate(new Date(2024, 2, 5, 7, 8, 9, 4), format)).toBe(text)
})

test('date texts are read leniently', () => {
  expect(DateUtil.formatDateStr('2024-03-05 07:08:09')).toBe('2024-03-05 07:08:09')
  expect(() => DateUtil.formatDateStr('soon')).toThrow()
  expect(DateUtil.compareCurrentDate('tomorrow')).toBe(true)
  expect(DateUtil.compareCurrentDate('2999-01-01T00:00:00')).toBe(true)
  expect(DateUtil.compareCurrentDate('2020-01-01')).toBe(false)
  expect(['2024-03-05T10:00:00', '2024-03-05', 'Tabc', 'null'].map(DateUtil.transformDateString)).toEqual([
    '2024/03/05',
    '2024/03/05',
    'Tabc',
    null,
  ])
  expect([3725, 59].map(DateUtil.formatTime)).toEqual(['01:02:05', '00:59'])
})

test.each([
  [12, 12, 12],
  [' 7 ', 7, 7],
  ['-0x1F', -31, null],
  ['1e2', null, 100],
  ['', null, null],
  [[], null, null],
])('%j reads as int %s and double %s', (value, int, double) => {
  expect([JsonUtils.tryGetInt2({ a: value }, 'a'), JsonUtils.tryGetDouble2({ a: value }, 'a')]).toEqual([
    int,
    double,
  ])
})

test('a bool reads from its text only', () => {
  expect(JsonUtils.tryGetBool({ a: 'TRUE' }, 'a')).toBe(true)
  expect(JsonUtils.tryGetBool({ a: 1 }, 'a')).toBeNull()
  expect(() => JsonUtils.getBool({ a: 1 }, 'a')).toThrow()
})

test('lets one action through in each period', () => {
  vi.useFakeTimers()
  const state = new (class extends VLDebounceLimit(Object) {})()
  const answers = [0, 500, 600].map(wait => {
    vi.advanceTimersByTime(wait)
    return state.debounceLimit
  })
  expect(answers).toEqual([false, true, false])
})

test('measures one run at a time', () => {
  vi.useFakeTimers()
  const task = new (class extends VLBriefTimerMixin(Object) {})()
  task.startTimer()
  vi.advanceTimersByTime(300)
  expect([task.stopTimer(), task.stopTimer()]).toEqual([300, 0])
})
