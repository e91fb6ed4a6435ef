import { afterEach, expect, test, vi } from 'vitest'
import { downloadFile } from './downloadFile.ts'
import { FakeHost } from './fixtures/FakeHost.ts'
import { sendHttp } from './HttpTransport.ts'

const request = { method: 'POST', url: 'https://api.velmo.example/x', timeout: 10_000 } as const
const method = 'velmoStudent.Http request'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('a host without a client leaves the request to the browser, which may not set every header', async () => {
  new FakeHost({ [method]: () => null })
  const fetch = vi.fn(async () => new Response('词', { status: 404, headers: { 'x-name': 'a' } }))
  vi.stubGlobal('fetch', fetch)
  const reply = await sendHttp({ ...request, headers: { Referer: 'r', Host: 'h', sign: 's' }, body: 'b' })
  expect(reply).toMatchObject({ status: 404, text: '词', headers: { 'x-name': 'a' } })
  expect(fetch).toHaveBeenCalledWith(
    request.url,
    expect.objectContaining({ headers: { sign: 's' }, body: 'b' }),
  )
})

test('a request is given up when its caller does, or when the host has lost it', async () => {
  vi.useFakeTimers()
  const host = new FakeHost({ [method]: () => new Promise(() => {}) })
  const caller = new AbortController()
  const cancelled = expect(sendHttp({ ...request, signal: caller.signal })).rejects.toMatchObject({
    kind: 'cancelled',
  })
  const lost = expect(sendHttp(request)).rejects.toMatchObject({ kind: 'timeout' })
  caller.abort()
  await cancelled
  await vi.advanceTimersByTimeAsync(60_000)
  await lost
  expect(host.callsOf('velmoStudent.Http cancel')).toHaveLength(2)
})

test('a reply over a slow line may take most of a minute', async () => {
  vi.useFakeTimers()
  const reply = { status: 200, headers: {}, body: 'late' }
  new FakeHost({ [method]: () => new Promise(resolve => setTimeout(() => resolve(reply), 50_000)) })
  const late = expect(sendHttp(request)).resolves.toMatchObject({ text: 'late' })
  await vi.advanceTimersByTimeAsync(50_000)
  await late
})

test('a reply that is none counts as no network', async () => {
  new FakeHost({ [method]: () => ({ status: 'ok' }) })
  await expect(sendHttp(request)).rejects.toMatchObject({ kind: 'network' })
})

test.each([
  ['a log-in page', 200, '<!DOCTYPE html><p>Free Wi-Fi'],
  ['nothing', 200, ''],
  ['an error', 404, 'ID3'],
])('%s is no file to keep', async (_name, status, body) => {
  new FakeHost({ [method]: () => ({ status, body: btoa(body) }) })
  await expect(downloadFile('https://files.example/a.mp3')).rejects.toMatchObject({ kind: 'network' })
})

test('a large file comes from the host in slices', async () => {
  const film = 'film '.repeat(300_000)
  const host = new FakeHost({
    [method]: () => ({ status: 200, headers: {}, length: film.length }),
    'velmoStudent.Http read': ({ offset, length }) =>
      btoa(film.slice(Number(offset), Number(offset) + Number(length))),
  })
  const file = await downloadFile('https://files.example/a.mp4')
  expect(await file.text()).toBe(film)
  expect(host.callsOf('velmoStudent.Http read')).toHaveLength(3)
  expect(host.callsOf('velmoStudent.Http cancel')).toHaveLength(1)
})
