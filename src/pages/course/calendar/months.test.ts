import { expect, test } from 'vitest'
import { daysOf, monthsBetween } from './months.ts'

test('the months of two dates in any order, with their days under the right weekday', () => {
  const [from, to] = [new Date(2023, 10, 30, 23), new Date(2024, 1, 1)]
  const months = monthsBetween(to, from)
  expect(months).toEqual(monthsBetween(from, to))
  expect(months.map(month => month.getMonth())).toEqual([10, 11, 0, 1])
  expect(monthsBetween(to, to)).toHaveLength(1)
  // March 2024 begins on a Friday, September on a Sunday.
  expect(daysOf(new Date(2024, 2)).indexOf(null, 4)).toBe(4)
  expect(daysOf(new Date(2024, 2))).toHaveLength(5 + 31)
  expect(daysOf(new Date(2024, 8))[0]).toEqual(new Date(2024, 8, 1))
})
