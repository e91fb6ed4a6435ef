import { expect, test } from 'vitest'
import { additions } from './oldPhones.ts'

const cases: [type: string, method: string, on: unknown, ...values: unknown[]][] = [
  ['Array', 'at', [1, 2, 3], -1],
  ['Array', 'at', [1, 2, 3], -4],
  ['Array', 'findLastIndex', [1, 2, 1], (value: number) => value > 2],
  ['Array', 'findLast', [1, 2, 1], (value: number, index: number) => value === 1 && index < 2],
  ['String', 'replaceAll', 'a.b.c', '.', '[$&]'],
  ['String', 'replaceAll', 'a\\b|c', /[\\|]/g, '$$'],
  ['String', 'replaceAll', 'Arial PSMT', / psmt|mt/gi, ''],
  ['String', 'replaceAll', 'a😀b', /./gu, (found: string, index: number) => `${found.length}${index}`],
  ['ObjectConstructor', 'hasOwn', Object, Object.assign(Object.create(null), { a: undefined }), 'a'],
  ['ObjectConstructor', 'hasOwn', Object, {}, 'toString'],
]

test.each(cases)('%s.%s of case %# answers as in newer web views', (type, method, on, ...values) => {
  const added = additions[type]?.[1][method]
  expect(added?.apply(on as never, values as never[])).toEqual(Object(on)[method](...values))
})
