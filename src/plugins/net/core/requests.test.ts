import { beforeEach, describe, expect, test, vi } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import type { JsonMap } from '@/platform/json.ts'
import { NetConfigData } from '@/plugins/base_kit/base/context/NetConfigData.ts'
import { VLAppHost } from '@/plugins/base_kit/base/context/VLAppHost.ts'
import { ApiError } from '../error/ApiError.ts'
import { TransportError } from '../error/TransportError.ts'
import { DioClient } from './DioClient.ts'
import { decodeJson } from './decodeJson.ts'
import { NetConfig } from './NetConfig.ts'
import { SecurityUtils } from './SecurityUtils.ts'
import { VLDioRequestTask } from './VLDioRequestTask.ts'
import { VLWidgetNetCancelToken } from './VLWidgetNetCancelToken.ts'

const path = '/some/path'
const otherHosts = { shareLink: '', shopHost: '', payHost: '' }

class Requester extends VLWidgetNetCancelToken(Object) {}

let reply: unknown
let host: FakeHost

beforeEach(() => {
  reply = { status: 200, headers: {}, body: '{"state":11}' }
  host = new FakeHost({ 'velmoStudent.Http request': () => reply })
  NetConfig.shared.settings = {
    signSalt: 'salt',
    productDomain: 'velmo.example',
    productionHost: 'api.velmo.example',
  }
  setConfig()
  DioClient.changeOptionsHeaders({ release: '8.2', device: 'Phone', udid: null, authToken: 's1' })
})

function setConfig(onSessionEnded = () => {}) {
  const hosts = { host: 'https://api.velmo.example', commonHost: 'https://common.velmo.example', otherHosts }
  const appHost = new VLAppHost({ hostType: 'release', ...hosts })
  const pupil = { userId: '7', schoolId: '3', sessionId: 's1' }
  NetConfig.shared.config = new NetConfigData({ appHost, ...pupil, onSessionEnded })
}

async function sent(task: Partial<VLDioRequestTask> & { data?: JsonMap | null }) {
  await DioClient.requestTask(new VLDioRequestTask({ path, showLoading: false, ...task }))
  return Object(host.callsOf('velmoStudent.Http request').at(-1))
}

const answering = (status: number, body: unknown) => {
  reply = { status, headers: {}, body: typeof body === 'string' ? body : JSON.stringify(body) }
}

describe('what is sent', () => {
  test('JSON is signed as it is sent, and the Referer tells of phone and pupil', async () => {
    const { url, headers, body } = await sent({ data: { name: '词 "a"/b', list: [1.5, null] } })
    expect(url).toBe('https://api.velmo.example/some/path')
    expect(body).toBe('{"name":"词 \\"a\\"/b","list":[1.5,null]}')
    expect(headers).toMatchObject({
      sign: SecurityUtils.getSign(body),
      authToken: 's1',
      Referer: 'release=8.2&device=Phone&udid=null&osVersion=null&userId=7&schoolId=3',
    })
    expect(await sent({})).toMatchObject({ body: 'null', headers: { sign: SecurityUtils.getSign('null') } })
  })

  test('a form carries the session in the fields of the caller, and is signed as JSON', async () => {
    const data: JsonMap = { userId: 'mine', words: 'a b&c' }
    const { headers, body } = await sent({ bodyMode: 1, data })
    expect(Object.keys(data)).toEqual(['userId', 'words', 'timestamp', 'sessionId', 'authToken'])
    expect(body).toBe(`userId=7&words=a+b%26c&timestamp=${data.timestamp}&sessionId=s1&authToken=s1`)
    expect(headers.sign).toBe(SecurityUtils.getSign(JSON.stringify(data)))
    expect(headers['content-type']).toBe('application/x-www-form-urlencoded;charset=utf-8')
  })

  test.each([
    [{ hostMode: 2 } as const, 'https://common.velmo.example', undefined],
    [{ shopHost: '' }, 'https://api.velmo.example', undefined],
    [{ shopHost: 'http://192.168.1.2' }, 'http://192.168.1.2', undefined],
    [{ shopHost: 'https://STG-pay.other' }, 'https://STG-pay.other', undefined],
    [{ shopHost: 'https://pay.other' }, 'https://pay.other', 'api.velmo.example'],
  ])('with %j to %s', async (task, base, hostHeader) => {
    const { url, headers } = await sent(task)
    expect(url).toBe(base + path)
    expect(headers.Host).toBe(hostHeader)
  })

  test('a paper has the time that it takes on a slow line, and the server its own', async () => {
    const { body, timeout } = await sent({ data: { info: 'x'.repeat(150_000) } })
    expect(timeout).toBeGreaterThan(body.length / 10 + 8000)
  })

  test('no header of the host is sent beside the one of the request', async () => {
    DioClient.changeOptionsHeaders({ 'Content-Type': 'text/plain', SIGN: 'x' })
    const { headers } = await sent({})
    expect(Object.keys(headers).sort()).toEqual(['Referer', 'content-type', 'sign'])
  })

  test('without an environment and a pupil the request still leaves', async () => {
    NetConfig.shared.config = null
    const { url, body } = await sent({ bodyMode: 1 })
    expect(url).toBe(path)
    expect(body).toMatch(/^timestamp=\d+&sessionId=&authToken=&userId=$/)
  })
})

describe('what comes back', () => {
  const request = (catchError: boolean) =>
    DioClient.requestTask(new VLDioRequestTask({ path, showLoading: false, catchError }))

  test.each([
    [
      'an envelope with an error status',
      500,
      { state: 30 },
      { data: { state: 30 }, statusCode: 500 },
      'response',
    ],
    ['an error page', 502, '<html>', { data: null, statusCode: 502 }, 'response'],
    ['a list', 200, [1], { data: null, statusCode: null }, 'other'],
    ['no content', 204, '', { data: null, statusCode: null }, 'other'],
  ])('%s fails, or comes inside the response', async (_, status, body, caught, kind) => {
    answering(status, body)
    const response = await request(true)
    expect(response).toMatchObject(caught)
    expect(response.error).toMatchObject({ kind })
    await expect(request(false)).rejects.toMatchObject({ kind, error: { kind } })
  })

  test('a session that has ended is told, and the reply still arrives', async () => {
    const onSessionEnded = vi.fn()
    setConfig(onSessionEnded)
    answering(200, { state: '22', note: 'x' })
    expect((await request(false)).data).toEqual({ state: 22, note: 'x' })
    expect(onSessionEnded).toHaveBeenCalledOnce()
  })

  test('a large text is decoded where a page may have no workers', async () => {
    const value = { text: 'x'.repeat(2_000_000) }
    expect(await decodeJson(JSON.stringify(value))).toEqual(value)
  })
})

describe('the register of a screen', () => {
  const task = () => new VLDioRequestTask({ path, showLoading: false })

  test.each([
    [{ state: 11, note: 'x' }, 11, []],
    [{ state: 30, note: '' }, 30, []],
    [{ state: 22, note: 'x' }, 22, []],
    [{ state: '30', note: 'x' }, 30, ['x']],
    [{ note: 'x' }, null, ['x']],
  ])('reads %j as state %j and shows %j', async (envelope, state, toasts) => {
    answering(200, envelope)
    expect((await new Requester().postTask(task())).state).toBe(state)
    expect(host.callsOf('flutter_vlBaseMC_plugin toast').map(({ content }) => content)).toEqual(toasts)
  })

  test('only a refused change is told to a pupil who has gone on', async () => {
    class Covered extends Requester {
      protected override get isInFront() {
        return false
      }
    }
    answering(200, { state: 30, note: 'x' })
    for (const outlivesScreen of [false, true])
      await new Covered().postTask(new VLDioRequestTask({ path, outlivesScreen }))
    expect(host.toasts).toEqual(['x'])
  })

  test('a refusal is raised for callers that accept only success', async () => {
    answering(200, { state: 30, note: 'x' })
    const refused = new Requester().postTask(task(), { returnSuccessOnly: true })
    await expect(refused).rejects.toEqual(new ApiError('30', 'x'))
  })

  test.each([1, 2] as const)(
    'who still waits gets the newer reply to the same question, in form %i',
    async bodyMode => {
      const requester = new Requester()
      const ask = (id: string, outlivesScreen = false) =>
        requester.postTask(new VLDioRequestTask({ path, data: { id }, bodyMode, outlivesScreen }))
      reply = new Promise(() => {})
      const [other, same] = [ask('b'), ask('a')]
      await expect.poll(() => host.callsOf('velmoStudent.Http request')).toHaveLength(2)
      await new Promise(resolve => setTimeout(resolve, 5))
      answering(200, { state: 30 })
      await ask('a')
      // A change answers for itself alone.
      answering(200, { state: 11, data: 'changed' })
      await ask('a', true)
      answering(200, { state: 11, data: 'new' })
      await ask('a')
      await expect(same).resolves.toMatchObject({ data: 'new' })
      await expect(Promise.race([other, 'waits'])).resolves.toBe('waits')
    },
  )

  test('all running requests are cancelled at once, and a cancelled task stays cancelled', async () => {
    reply = new Promise(() => {})
    const requester = new Requester()
    const first = task()
    const running = [first, task(), task()].map(each => requester.postTask(each).catch(error => error))
    requester.cancelRequestingTasks()
    for (const error of await Promise.all(running)) {
      expect(error).toBeInstanceOf(TransportError)
      expect(error).toMatchObject({ kind: 'cancel' })
    }
    requester.cancelRequestingTasks()
    const logs = host.callsOf('flutter_vlBaseMC_plugin SendLog').map(({ log }) => log)
    expect(logs.filter(log => String(log).startsWith('取消'))).toEqual(['取消3个请求任务'])
    await expect(requester.postTask(first)).rejects.toMatchObject({ kind: 'cancel' })
  })
})
