import { expect, test } from 'vitest'
import { PageContents } from '../model/PageContents.ts'
import { groupByDay } from './groupByDay.ts'

test('words are grouped by the day on which they were added, whatever form it comes in', () => {
  const rows = [
    { id: 'a', createAt: '2024-03-05T21:10:00' },
    { id: 'b', createAt: '2024-03-04 08:00:00' },
    { id: 'c', updateAt: '2024-03-05 07:00:00' },
    { id: 'd', createAt: 'yesterday' },
  ]
  const groups = groupByDay(rows.map(row => PageContents.fromJson(row)))
  expect(groups.map(({ day, words }) => [day, words.map(({ id }) => id).join('')])).toEqual([
    ['2024/03/05', 'acd'],
    ['2024/03/04', 'b'],
  ])
})
