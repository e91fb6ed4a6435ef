import { afterEach, expect, test, vi } from 'vitest'
import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import { TestHost } from '@/platform/fixtures/TestHost.ts'
import { MethodChannel } from '@/platform/MethodChannel.ts'
import { FlutterVLBaseMCPlugin } from './FlutterVLBaseMCPlugin.ts'
import { VLCallback } from './VLCallback.ts'
import { VLError } from './VLError.ts'
import { VLLog } from './VLLog.ts'
import { VLMethodChannelResult } from './VLMethodChannelResult.ts'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test.each([
  [{ data: 1, error: null }, 1, null],
  ['{"data":1}', 1, null],
  ['ok', 'ok', null],
  ['"5"', '"5"', null],
  [null, null, null],
  [{ a: 1 }, { a: 1 }, null],
  [{ error: { code: 7, message: 'm', reason: '' } }, null, 'm(7)'],
  [{ data: 'url', error: { code: 'x' } }, 'url', null],
  // A failure without data is no success, whatever its form.
  [{ error: { code: '7', message: '没有网络' } }, null, '没有网络(-1)'],
  [{ error: 'broken' }, null, 'broken(-1)'],
])('the reply %j reads as data %j and error %s', (reply, data, message) => {
  const result = VLMethodChannelResult.from(reply)
  expect([result.data, result.error?.detailMessage ?? null]).toEqual([data, message])
})

test('with dataCanNull a map without data and error is empty', () => {
  expect(VLMethodChannelResult.from({ a: 1 }, { dataCanNull: true }).data).toBeNull()
})

test('what the host refuses comes back as an error, a toast that nobody waits for too', async () => {
  new TestHost({ uploadFile: () => new Error('no room'), toast: () => new Error('no toasts') })
  const replies = [
    await FlutterVLBaseMCPlugin.shared.request('uploadFile'),
    await FlutterVLBaseMCPlugin.shared.toast('text'),
  ]
  expect(replies.map(({ error }) => String(error))).toEqual(['no room(7)', 'no toasts(7)'])
})

test('a call without an answer ends: a toast as done, all others as an error for the pupil', async () => {
  vi.useFakeTimers()
  const never = () => new Promise(() => {})
  new TestHost({ Cache: never, toast: never, uploadData: never })
  const { shared } = FlutterVLBaseMCPlugin
  const replies = Promise.all([shared.toast('text'), shared.request('Cache'), shared.request('uploadData')])
  let ended = false
  void replies.then(() => {
    ended = true
  })
  await vi.advanceTimersByTimeAsync(60_000)
  expect(ended).toBe(false)
  await vi.advanceTimersByTimeAsync(600_000)
  const silence = '应用没有响应，请重试(-2)'
  expect((await replies).map(({ error }) => error?.detailMessage)).toEqual([undefined, silence, silence])
})

test('a pupil may take minutes over a page, a question or the album of the host', async () => {
  vi.useFakeTimers()
  const late = () => new Promise(resolve => setTimeout(() => resolve('done'), 300_000))
  const methods = ['nativePath', 'task', 'permissions', 'pickMedia'] as const
  new TestHost(Object.fromEntries(methods.map(method => [method, late])))
  const channel = new MethodChannel('velmoStudent.Method')
  const replies = Promise.all(methods.map(method => channel.invokeMethod(method)))
  await vi.advanceTimersByTimeAsync(300_000)
  expect(await replies).toEqual(Array(4).fill('done'))
})

test('what the host still answers to the page before a reload is for no call of this one', async () => {
  const ids: unknown[] = []
  window.velmoHost = { postMessage: text => ids.push(JSON.parse(text).id) }
  for (let page = 0; page < 2; page++) {
    vi.resetModules()
    const { MethodChannel } = await import('@/platform/MethodChannel.ts')
    void new MethodChannel('velmoStudent.Method').invokeMethod('getNetworkType').catch(() => {})
    await new Promise(resolve => setTimeout(resolve, 5))
  }
  expect(ids[1]).not.toBe(ids[0])
})

test('records and maps within the arguments reach the host as their JSON form', async () => {
  const host = new TestHost()
  const record = { userName: 'a', toJson: () => ({ user_name: 'a' }) }
  await FlutterVLBaseMCPlugin.cacheSet('key', [record, new Map([['b', record]])])
  expect(host.sent('Cache')).toMatchObject([{ value: [{ user_name: 'a' }, { b: { user_name: 'a' } }] }])
})

test.each([
  ['', 'text', null],
  ['null', undefined, null],
  ['{"a":1}', 'map', { a: 1 }],
  ['{"a":1}', 'text', '{"a":1}'],
  ['{"a":1}', undefined, '{"a":1}'],
  ['[1]', 'map', null],
  ['{"a":', 'map', null],
  [{ a: 1 }, 'map', { a: 1 }],
  [5, 'text', null],
] as const)('the store entry %j read as %s is %j', async (entry, type, value) => {
  new TestHost({ Cache: () => entry })
  const { cacheGet } = FlutterVLBaseMCPlugin
  expect(await (type ? cacheGet('key', type) : cacheGet('key'))).toEqual(value)
})

test('writing null to the store sends no value', async () => {
  const host = new TestHost()
  await FlutterVLBaseMCPlugin.cacheSet('key', null)
  await FlutterVLBaseMCPlugin.cacheSet('key', false)
  expect(host.sent('Cache')).toEqual([
    { cache: 'set', key: 'key' },
    { cache: 'set', key: 'key', value: false },
  ])
})

test('only iOS hosts are told the orientations', async () => {
  const host = new TestHost()
  for (const name of ['android', 'ios'] as const) {
    vi.spyOn(DeviceSystem, 'name', 'get').mockReturnValue(name)
    await FlutterVLBaseMCPlugin.setPreferredOrientations(['portraitUp', 'portraitDown'])
  }
  expect(host.sent('setPreferredOrientations')).toEqual([
    ['DeviceOrientation.portraitUp', 'DeviceOrientation.portraitDown'],
  ])
})

test('listeners are asked in the order of their names, until one answers', async () => {
  const host = new TestHost()
  const plugin = new FlutterVLBaseMCPlugin()
  const asked: string[] = []
  const listen = (name: string, id: string, answer: unknown) =>
    plugin.addCallListener(name, {
      channelMethodCallHandler: async () => {
        asked.push(id)
        return answer
      },
    })
  listen('a', 'replaced', 1)
  listen('b', 'b', new VLMethodChannelResult({ data: 5 }))
  listen('c', 'c', 2)
  listen('a', 'a', null)
  expect(plugin.channel.name).toBe('flutter_vlBaseMC_plugin')
  expect(await host.call('flutter_vlBaseMC_plugin', 'any')).toEqual({ data: 5, error: null })
  expect(asked).toEqual(['a', 'b'])
})

test('an error has a whole code and a message', () => {
  expect(VLError.from({ code: 1 })).toBeNull()
  expect(VLError.from({ code: 1.5, message: 'm' })).toBeNull()
  expect(VLError.from('{"code":1,"message":"m","reason":"r"}')?.detailMessage).toBe('m(1)r')
})

test('a burst of calls runs the callback once, after the last', () => {
  vi.useFakeTimers()
  const run = vi.fn()
  const call = VLCallback.debounceCallback(run)
  for (let count = 0; count < 3; count++) {
    call()
    vi.advanceTimersByTime(100)
  }
  expect(run).not.toHaveBeenCalled()
  vi.advanceTimersByTime(150)
  expect(run).toHaveBeenCalledOnce()
})

test('a log line names its caller, and a host that refuses it is not noticed', async () => {
  const host = new TestHost({ SendLog: () => new Error('full') })
  const callerOfLog = () => VLLog.i('tag', { a: 1 })
  callerOfLog()
  VLLog.d('tag', null)
  VLLog.printLog('text')
  VLLog.traceStacks(null, Array.from({ length: 20 }, (_, line) => line).join('\n'))
  await new Promise(resolve => setTimeout(resolve))
  const [first, ...others] = host.sent('SendLog').map(record => Object(record))
  expect(first).toMatchObject({ tag: 'tag', log: '{"a":1}', logType: 'I' })
  expect(first.traceStacks).toMatch(/callerOfLog.*host\.test/)
  expect(others).toMatchObject([
    { log: 'null', logType: 'D' },
    { tag: 'flutter', logType: 'D' },
    { log: '', logType: 'E', traceStacks: Array.from({ length: 15 }, (_, line) => line).join('\n') },
  ])
})
