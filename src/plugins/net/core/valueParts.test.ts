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

test('a reply changes no object but its own', () => {
  const value = JSON.parse(
    `{"__proto__": {"isAdmin": [${Array.from({ length: 3000 }, () => 0)}]}, "note": ""}`,
  )
  expect([...partsOf(value)].reduce(addPart, undefined)).toEqual({ note: '' })
  expect(Object({}).isAdmin).toBeUndefined()
})
