import { expect, test } from 'vitest'
import { ProcessMaterialItemModel } from './ProcessMaterialItemModel.ts'

test.each([
  [7, 7],
  ['7', 7],
  ['', null],
  ['x', null],
  [{}, null],
])('the kind of answer %j reads as %j, and leaves the rest of the material alone', (value, expected) => {
  const material = ProcessMaterialItemModel.fromJson({ answerMaterialType: value, showText: 'ship' })
  expect(material).toMatchObject({ answerMaterialType: expected, showText: 'ship' })
})
