import { type RequestOptions, request } from 'node:http'
import { text } from 'node:stream/consumers'
import { expect, inject, test } from 'vitest'

const foreign = 'http://site.example'

/** With headers that a browser sets by itself, and a path as it is given. */
const send = (origin: string, options: RequestOptions, body = '') =>
  new Promise<{ status?: number; content: string }>((resolve, reject) => {
    const { hostname, port } = new URL(origin)
    request({ hostname, port, ...options }, async reply => {
      resolve({ status: reply.statusCode, content: await text(reply) })
    })
      .on('error', reject)
      .end(body)
  })

test('while the stand-ins run, no web site reaches this machine through them', async () => {
  const { host, module, backend } = inject('standins')
  const order = JSON.stringify({ url: `${backend}/media/cover-kite.jpg`, method: 'GET', headers: {} })
  const relayed = async (headers: Record<string, string>) =>
    (await send(host, { path: '/relay', method: 'POST', headers }, order)).status
  expect(await relayed({ origin: host })).toBe(200)
  expect(await relayed({ origin: foreign })).toBe(403)
  expect(await relayed({ origin: foreign, host: 'site.example' })).toBe(403)
  for (const origin of [host, module, backend])
    expect(await send(origin, { path: '/', headers: { host: 'site.example' } })).toMatchObject({
      status: 403,
    })
  // The page of the host lies beside those of the module.
  expect(await send(module, { path: '/..%2fhost%2findex.html' })).toMatchObject({ status: 404 })
})
