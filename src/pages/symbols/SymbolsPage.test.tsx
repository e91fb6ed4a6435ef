import { beforeEach, expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { noteReceipt } from '@/common/run/receipts.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { asMap } from '@/platform/json.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { SymbolsPage } from './SymbolsPage.tsx'

/** Speech is ready. */
const storage = {
  endPoint: 'e.com',
  ossRefreshUrl: 'x',
  bucketConfigs: { answerMediaBucketName: { bucketName: 'm' } },
}
const ready = { Init: () => ({ data: storage }), authorityRecord: () => true, initSDK: () => true }

const symbol = {
  id: 's1',
  name: '/iː/',
  type: 9,
  alphabetList: [
    {
      id: 'a1',
      name: 'ee',
      wordList: [
        { id: 'w1', name: 'bee' },
        { id: 'w2', name: 'green' },
      ],
    },
    { id: 'a2', name: 'e' },
    { id: 'a3', name: 'ea', wordList: [{ id: 'w3', name: 'tea' }] },
  ],
}
const answers = (...scores: string[]) =>
  scores.map((score, index) => ({
    id: `w${index + 1}`,
    name: null,
    score,
    result: null,
    audioUrl: `${index}.wav`,
  }))
const kept = (...scores: string[]) => JSON.stringify({ wordReading: answers(...scores), wordReadingTime: 9 })

let host: FakeHost
let sent: Map<string, unknown>

beforeEach(() => {
  host = new FakeHost(ready)
  sent = new Map()
  logIn('7')
})

/** A back end that knows the symbol, and what was handed in of it. */
function serve(info: unknown = null) {
  host.backend = (path, body) => {
    sent.set(path, body)
    if (path.endsWith('getItemScore')) return { state: 11, data: { info } }
    if (path.endsWith('getMaterialByItemId')) return { state: 11, data: { pronunciationData: [symbol] } }
    return { state: 11, data: { ...symbol, info } }
  }
}

const answerTo = (path: string) => asMap(asMap(sent.get(path))?.t) ?? {}

test('the words of a practice go out by their letters, with sums for these and a mean for all', async () => {
  serve()
  host.store.set('symbols_homework_answer_7_s1', kept('80.0', '90.0', '70.0'))
  const { tap, shows, navigator } = showScreen(new SymbolsPage({ symbolId: 's1' }))
  await tap('发音字母及其组合')
  await shows('eebeegreen')
  await tap('开始练习')
  await shows('3/3')
  await tap('返回')
  await expect.poll(() => navigator.routes).toHaveLength(1)
  const { averScore, pronunciationId, info } = answerTo('/apiv2/student/answer/saveAnswer')
  expect([averScore, pronunciationId]).toEqual([80, 's1'])
  expect(answerTo('/apiv2/student/answer/getAnswer')).toEqual({ userId: '7', pronunciationId: 's1' })
  expect(JSON.parse(String(info))).toEqual([
    { id: 's1', score: '170', wordList: answers('80.0', '90.0') },
    { id: 's1', score: '0', wordList: [] },
    { id: 's1', score: '70', wordList: answers('', '', '70.0').slice(2) },
  ])
  expect(host.store.get('symbols_homework_answer_7_s1')).toBe('{"wordReading":null,"wordReadingTime":0}')

  // The server does not show them yet.
  const later = showScreen(new SymbolsPage({ symbolId: 's1' }))
  await later.tap('开始练习')
  await later.shows('3/3')
})

const ofServer = JSON.stringify({ id: 's1', alphabetList: [{ id: 'a1', wordList: answers('60.0', '60.0') }] })

test.each([
  ['newer ones on the phone', kept('80.0'), ofServer, '1/3'],
  ['none on the phone', undefined, ofServer, '2/3'],
  ['emptied by the last hand-in', '{"wordReading":null,"wordReadingTime":0}', ofServer, '2/3'],
  ['damaged on the phone', '{"wordRea', ofServer, '2/3'],
  ['damaged everywhere', '{"wordReading":[{"id":"w1","score":87.5}]}', '{"alphabetList":[7]}', '0/3'],
])('a finished homework opens with the answers that count: %s', async (_, ofPhone, info, counter) => {
  serve(info)
  if (ofPhone) host.store.set('symbols_homework_answer_7_i1', ofPhone)
  const item = new TaskBadDetailsData({ id: 'i1', flag: 2, status: '1' })
  const { tap, shows } = showScreen(new SymbolsPage({ item }))
  await tap('开始练习')
  await shows(counter)
})

test('what was handed in before the app ended opens with its answers while the server has only earlier ones', async () => {
  serve(ofServer)
  const info = JSON.stringify({ alphabetList: [{ wordList: answers('90.0', '90.0', '90.0') }] })
  host.store.set('symbols_homework_answer_last_7', JSON.stringify({ i2: info }))
  noteReceipt('i2')
  const item = new TaskBadDetailsData({ id: 'i2', flag: 2, status: '1' })
  const { tap, shows } = showScreen(new SymbolsPage({ item }))
  await tap('开始练习')
  await shows('3/3')
})

test('what may be done only once, and was done elsewhere, is not replaced by what the phone still has', async () => {
  serve(JSON.stringify({ alphabetList: [{ wordList: answers('60.0', '60.0', '60.0') }] }))
  host.store.set('symbols_homework_answer_7_i1', kept('10.0', '10.0', '10.0'))
  const item = new TaskBadDetailsData({ id: 'i1', flag: 2, status: '1', answerTimes: 2 })
  const { tap, shows, navigator } = showScreen(new SymbolsPage({ item }))
  await tap('开始练习')
  await shows('3/3')
  await tap('返回')
  await expect.poll(() => navigator.current?.settings.name).toBe('SymbolsPage')
  expect(sent.has('/apiv2/student/answer/saveHomeworkAnswer')).toBe(false)
})

test('what was handed in does not open as unread because the line is lost', async () => {
  serve(ofServer)
  const { backend } = host
  const item = new TaskBadDetailsData({ id: 'i1', flag: 2, status: '1' })
  const { tap, shows } = showScreen(new SymbolsPage({ item }))
  host.backend = (path, body) => {
    if (path.endsWith('getItemScore')) throw new Error('no line')
    return backend(path, body)
  }
  await tap('开始练习')
  await expect.poll(() => host.toasts).toEqual(['网络开了小差~'])
  host.backend = backend
  await tap('开始练习')
  await shows('2/3')
})

test('what may be done only once is not read again until it is sent back', async () => {
  serve(ofServer)
  const item = new TaskBadDetailsData({ id: 'i1', flag: 2, status: '1', answerTimes: 2 })
  const latest = item.copy()
  const { backend } = host
  host.backend = (path, body) =>
    path.endsWith('getSimpleHomeworkItem') ? { state: 11, data: latest.toJson() } : backend(path, body)
  const { tap, shows, hides } = showScreen(new SymbolsPage({ item }))
  await tap('开始练习')
  await shows('2/3')
  await tap('点击录音')
  await expect.poll(() => host.callsOf('toast')[0]?.content).toBe('当前作业不允许重复作答哦~')
  expect(host.callsOf('start')).toEqual([])
  await tap('返回')
  await hides('2/3')
  latest.status = '0'
  await tap('开始练习')
  await shows('0/3')
  await tap('点击录音')
  await expect.poll(() => host.callsOf('start')).toHaveLength(1)
})

test.each([
  ['a practice', { symbolId: 's1' }, 's1', '/apiv2/student/answer/saveAnswer'],
  [
    'a homework',
    { item: new TaskBadDetailsData({ id: 'i1', flag: 2 }) },
    'i1',
    '/apiv2/student/answer/saveHomeworkAnswer',
  ],
])('%s whose receipt was lost is not handed in again at the next visit', async (_, options, id, path) => {
  serve()
  const key = `symbols_homework_answer_7_${id}`
  host.store.set(key, kept('80.0', '90.0', '70.0'))
  const { backend } = host
  host.backend = (asked, body) => {
    const answer = backend(asked, body)
    return asked === path ? new Error('no line') : answer
  }
  const first = showScreen(new SymbolsPage(options))
  await first.tap('开始练习')
  await first.shows('3/3')
  await first.tap('返回')
  await first.tap('取消')
  await expect.poll(() => first.navigator.current?.settings.name).toBe('SymbolsPage')
  const { info } = answerTo(path)
  sent.clear()
  serve(info)
  const second = showScreen(new SymbolsPage(options))
  await second.tap('开始练习')
  await second.shows('3/3')
  await second.tap('返回')
  await expect.poll(() => second.navigator.routes).toHaveLength(1)
  expect(sent.has(path)).toBe(false)
  expect(host.store.get(key)).toBe('{"wordReading":null,"wordReadingTime":0}')
})

test('a homework that had arrived without a receipt does not begin anew', async () => {
  serve()
  const key = 'symbols_homework_answer_7_i1'
  const result = { details: [{ char: 'bee', score: 40 }] }
  const wordReading = answers('80.0', '90.0', '70.0').map(answer => ({ ...answer, result }))
  host.store.set(key, JSON.stringify({ wordReading }))
  const { backend } = host
  const item = new TaskBadDetailsData({ id: 'i1', flag: 2, answerTimes: 2 })
  host.backend = (path, body) => {
    const answer = backend(path, body)
    return /save|getSimpleHomeworkItem/.test(path) ? new Error('no line') : answer
  }
  const { tap, shows, hides } = showScreen(new SymbolsPage({ item }))
  await tap('开始练习')
  await shows('3/3')
  await tap('返回')
  await tap('取消')
  await hides('3/3')
  await expect.poll(() => host.store.get('WordErrorCache_7_i1')).toContain('bee')
  // The list below has seen that it is done.
  host.store.delete(key)
  const { info } = answerTo('/apiv2/student/answer/saveHomeworkAnswer')
  host.backend = (path, body) => {
    if (path.endsWith('getSimpleHomeworkItem')) return { state: 11, data: { ...item.toJson(), status: '1' } }
    return path.endsWith('getItemScore') ? { state: 11, data: { info } } : backend(path, body)
  }
  await tap('开始练习')
  await shows('3/3')
})

test('a homework without its symbol offers to load again', async () => {
  host.backend = () => ({ state: 11, data: { pronunciationData: [] } })
  const { tap, shows } = showScreen(new SymbolsPage({ item: new TaskBadDetailsData({ id: 'i1' }) }))
  await shows('加载失败')
  serve()
  await tap('加载失败，点击重试')
  await shows('/iː/')
})
