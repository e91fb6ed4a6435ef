import { expect, test } from 'vitest'
import { addPart, partsOf } from './valueParts.ts'

test('a value is whole again after its parts', () => {
  const list = Array.from({ length: 3000 }, (_, id) => ({ id, tags: ['a', null], more: { text: `${id}` } }))
  const value = { state: 11, data: { empty: [], list, nested: [list, 'last', list] }, note: '' }
  const parts = [...partsOf(value)]
  expect(parts.length).toBeGreaterThan(20)
  const whole = parts.map(part => structuredClone(part)).reduce(addPart, undefined)
  expect(JSON.stringify(whole)).toBe(JSON.stringify(value))
})

const many = `[${Array.from({ length: 3000 }, () => 0)}]`

test.each([
  [`{"__proto__": {"isAdmin": ${many}}, "note": ""}`, '{"note": ""}'],
  [`{"constructor": {"prototype": {"isAdmin": ${many}}}}`],
  [`{"constructor": {"keys": 1, "more": ${many}}, "toString": ${many}}`],
])('a reply changes no object but its own', (text, expected = text) => {
  expect([...partsOf(JSON.parse(text))].reduce(addPart, undefined)).toEqual(JSON.parse(expected))
  expect(Object({}).isAdmin).toBeUndefined()
  expect(Object.keys).toBeTypeOf('function')
})
