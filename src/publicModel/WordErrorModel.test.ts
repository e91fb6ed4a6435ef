import { beforeEach, expect, test, vi } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { VLAppContext } from './VLAppContext.ts'
import { WordErrorModel } from './WordErrorModel.ts'

const key = 'WordErrorCache_1001_55'
let host: FakeHost
let sent: unknown[]
let state: number

beforeEach(() => {
  host = new FakeHost()
  VLAppContext.shared.setRunningEnvironment()
  sent = []
  state = 11
  host.backend = (_path, body) => {
    sent.push(body)
    return { state }
  }
})

const save = (qualified: string[], fallible: string[], options = {}) =>
  WordErrorModel.saveCache('1001', '55', 2, true, qualified, fallible, options)

const points = () => {
  const { falliblePoints, qualifiedPoints } = Object(JSON.parse(String(host.store.get(key)))).data
  return [falliblePoints?.words ?? null, qualifiedPoints?.words ?? null]
}

test('saves of one item add up, even when they overlap', async () => {
  await Promise.all([save([], ['cat', 'dog']), save(['sun'], ['dog', 'pen'])])
  expect(points()).toEqual([['cat', 'dog', 'pen'], ['sun']])
})

test.each([
  ['nothing but symbols and blanks', [], ['', 'null', 'æ'], [null, null]],
  ['a word read well and badly at once', ['Apple', 'tree'], ['apple'], [['apple'], ['tree']]],
  ['words read well', ['Apple', 'tree'], [], [null, ['Apple', 'tree']]],
])('%s', async (_, qualified, fallible, expected) => {
  await save(qualified, fallible)
  expect(points()).toEqual(expected)
})

test('the record is sent until it is taken', async () => {
  expect(await WordErrorModel.dataCollect('1001', '55')).toBe(true)
  expect(sent).toEqual([])

  await save([], ['cat'], { soundmarks: ['æ'], appCourseId: 'k3' })
  state = 12
  expect(await WordErrorModel.dataCollect('1001', '55')).toBe(false)
  expect(host.store.has(key)).toBe(true)

  state = 11
  expect(await WordErrorModel.dataCollect('1001', '55')).toBe(true)
  await vi.waitFor(() => expect(host.store.has(key)).toBe(false))
  expect(sent[1]).toEqual({
    userId: '1001',
    topic: 'USER_FALLIBLE_POINT',
    falliblePointData: {
      falliblePoints: { words: ['cat'], soundmarks: ['æ'] },
      itemId: '55',
      clazzId: null,
      source: 2,
      studentId: '1001',
      partUpdate: true,
      appCourseId: 'k3',
      appCourseTaskItemId: '55',
    },
  })
})

test('a damaged record makes way for the next save', async () => {
  host.store.set(key, '{"data":')
  expect(await WordErrorModel.dataCollect('1001', '55')).toBe(true)
  await save([], ['cat'])
  expect(points()).toEqual([['cat'], null])
})

test.each([
  [1, [['cat', 'dog'], null]],
  [2, [['cat'], null]],
])('a host that fails %i times to tell the record costs no earlier words', async (times, expected) => {
  await save([], ['cat'])
  const { Cache } = host.replies
  let left = times
  host.replies.Cache = args => {
    if (args.cache === 'get' && left-- > 0) throw new Error('busy')
    return Cache?.(args)
  }
  await save([], ['dog'])
  expect(points()).toEqual(expected)
})
