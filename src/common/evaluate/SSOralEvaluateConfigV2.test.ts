import { expect, test, vi } from 'vitest'
import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import { SSOralEvaluateConfigV2 } from './SSOralEvaluateConfigV2.ts'

const numbers = { rank: 100, precision: 0.1, rateScale: 1 }

test.each([
  [
    'the spoken form of a bracket, without labels',
    () => SSOralEvaluateConfigV2.sentBySound('He is [7/seven] <b>years</b> old [now].'),
    { coreType: 'en.sent.score', ...numbers, symbol: false, refText: 'He is seven years old [now].' },
  ],
  [
    'a word with its phones and the pupil',
    () => SSOralEvaluateConfigV2.word('{read?red/r eh d}', { userId: 'u1' }),
    {
      coreType: 'en.word.score',
      ...numbers,
      symbol: false,
      refText: 'red',
      phones: { red: 'r eh d' },
      userId: 'u1',
    },
  ],
  [
    'the words at a line that stands apart, each alone',
    () => SSOralEvaluateConfigV2.predBySound('<c>My Day</c>I get up.<br><r>Li</r>'),
    { coreType: 'en.pred.score', ...numbers, symbol: false, refText: 'My Day I get up.\nLi' },
  ],
  [
    'an empty text, which is sent too',
    () => SSOralEvaluateConfigV2.chapterByZhiYan('<rt>hao</rt>'),
    { coreType: 'chapter', ...numbers, symbol: true, refText: '' },
  ],
])('tells the engine on iOS %s', (_, make, expected) => {
  const system = vi.spyOn(DeviceSystem, 'name', 'get').mockReturnValue('ios')
  expect(make().dataMap).toEqual(expected)
  system.mockReturnValue('android')
  expect(make().dataMap).toEqual({ ...expected, symbol: 0 })
})
