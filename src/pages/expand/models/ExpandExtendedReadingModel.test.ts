import { expect, test } from 'vitest'
import { ExpandExtendedReadingModel as Reading } from './ExpandExtendedReadingModel.ts'

test('numbers may come as texts; the host gets every key, but no sentences where there are none', () => {
  const reading = Reading.fromJson({ id: 'r1', score: '85.5', totalScore: 'x', provinceId: '44', list: [] })
  expect(reading).toMatchObject({ score: 85.5, totalScore: null, provinceId: 44, dateOfList: '' })
  const json = reading?.toJson()
  expect(json).toMatchObject({ id: 'r1', list: [], name: null })
  expect(json).not.toHaveProperty('secondList')
})

test.each([null, [], {}, { id: '' }, { id: 'null' }])('%j is no text', json => {
  expect(Reading.fromJson(json)).toBeNull()
})
test.each([{ id: 5 }, { id: 'r', state: '1' }, { id: 'r', list: [3] }])('%j cannot be read', json => {
  expect(() => Reading.fromJson(json)).toThrow()
})
