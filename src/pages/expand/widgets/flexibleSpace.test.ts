import { expect, test } from 'vitest'
import { flexibleSpace } from './flexibleSpace.ts'

const bar = (now: number, more = {}) => ({ now, least: 100, most: 300, ...more })

test.each([
  [bar(300), { top: 0, backdropOpacity: 0 }],
  [bar(200), { top: -100, backdropOpacity: 0 }],
  [bar(110), { top: -190, backdropOpacity: 0.5 }],
  [bar(100), { top: -200, backdropOpacity: 1 }],
  [bar(100, { most: 100 }), { top: 0, backdropOpacity: 0 }],
  [bar(300, { available: 340 }), { height: 340, blur: 0 }],
])('a bar of %j', (extents, drawn) => {
  expect(flexibleSpace(extents, 'pin', ['zoomBackground'])).toMatchObject(drawn)
})

test('a background moves at a quarter of the way, or not at all', () => {
  expect(flexibleSpace(bar(200), 'parallax', []).top).toBe(-25)
  expect(flexibleSpace(bar(200), 'none', []).top).toBe(0)
  expect(flexibleSpace(bar(300, { available: 340 }), 'none', ['blurBackground'])).toMatchObject({
    height: 300,
    blur: 4,
  })
})
