import { expect, test } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { OralEvaluatedItemResultWordV2 } from '@/plugins/evaluate/OralEvaluatedItemResultWordV2.ts'
import { noteReadings, readingsOfWord } from './noteReadings.ts'

const result = OralEvaluatedItemResultWordV2.fromJson({
  details: [
    {
      char: 'cat',
      score: 75,
      phone: [
        { char: 'k', score: 60 },
        { char: 'ae', score: 59.9 },
      ],
    },
    {
      char: 'dog',
      score: 40,
      phone: [
        { char: 'd', score: null },
        { char: '', score: 90 },
      ],
    },
    { char: 'pen', score: null },
  ],
})

test.each([
  [false, null],
  [true, { words: ['cat'], soundmarks: ['k'] }],
])(
  'what was read badly is noted, and what was read well only when done again (%s)',
  async (redo, qualifiedPoints) => {
    const host = new FakeHost()
    const readings = [result, null].map(readingsOfWord)
    await noteReadings({ itemId: '55', courseTask: null, category: 2, redo }, readings)
    const { data } = JSON.parse(String(host.store.get('WordErrorCache_null_55')))
    expect(data).toMatchObject({
      source: 2,
      partUpdate: redo,
      falliblePoints: { words: ['dog', 'pen'], soundmarks: ['æ', 'd'] },
    })
    expect(data.qualifiedPoints ?? null).toEqual(qualifiedPoints)
  },
)
