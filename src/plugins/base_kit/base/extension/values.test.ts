import { expect, test } from 'vitest'
import { VLDouble } from './VLDouble.ts'
import { VLDuration } from './VLDuration.ts'
import { VLIterable } from './VLIterable.ts'
import { VLList } from './VLList.ts'
import { VLMap } from './VLMap.ts'

test('items out of reach are null', () => {
  const items = ['a', 'b']
  expect([-1, 0, 1, 2].map(index => VLIterable.elementOrNullAt(items, index))).toEqual([null, 'a', 'b', null])
  expect([VLIterable.firstOrNull([]), VLIterable.lastOrNull(new Set(items))]).toEqual([null, 'b'])
  expect(VLList.vlIndexWhere(items, item => item === 'c')).toBeNull()
})

test('the first answer ends the asking', () => {
  const asked: number[] = []
  const answer = VLIterable.forEachReturn([1, 2, 3], item => {
    asked.push(item)
    return item === 2 ? 0 : null
  })
  expect([answer, asked]).toEqual([0, [1, 2]])
})

test('map values are read by type, numbers also from their text', () => {
  const map = { whole: '12', part: '12.5', number: 12, none: null, list: [] }
  expect([VLMap.value(map, 'whole', 'int'), VLMap.value(map, 'part', 'int')]).toEqual([12, null])
  expect([VLMap.value(map, 'number', 'text'), VLMap.value(map, 'none', 'text')]).toEqual([null, null])
  expect(VLMap.value(map, 'toString', 'text')).toBeNull()
  expect(['part', 'number', 'list'].map(key => VLMap.valueOfDouble(map, key))).toEqual([12.5, 12, null])
  expect(VLMap.add(VLMap.add({ a: 1 }, 'a', null), 'b', 2)).toEqual({ b: 2 })
})

test('reals and durations', () => {
  expect([3.26, 2.04, Number.NaN].map(VLDouble.vlFixed)).toEqual([3.3, 2, 0])
  expect([3, 2.46, 100, 0.04].map(VLDouble.vlToStringAsFixedAndTrimmingZero)).toEqual([
    '3',
    '2.5',
    '100',
    '0',
  ])
  expect([VLDuration.seconds(1.5), VLDuration.vlSeconds(1.999)]).toEqual([1500, 0.001])
})
