import type { Page } from 'playwright-core'

/** What the page finds in the host's store, by key. */
export type HostStore = Record<string, unknown>

interface HostCall {
  kind: string
  id: number
  channel: string
  method: string
  arguments: Record<string, unknown>
}

const firstPage = {
  kind: 'call',
  id: 0,
  channel: 'velmoStudent.Route',
  method: 'setInitRoute',
  arguments: '/page_home',
}

/** Sends a request to the server at the origin, whatever server it names. */
async function request(origin: string, { url, method, headers, body }: Record<string, unknown>) {
  const reply = await fetch(origin + new URL(String(url)).pathname, {
    method: String(method),
    headers: Object(headers),
    body: typeof body === 'string' ? body : null,
  })
  return { status: reply.status, headers: Object.fromEntries(reply.headers), body: await reply.text() }
}

/**
 * A host for every module that the page opens: it names the home page, keeps a store and sends the requests. Like an
 * app around a web view it runs beside the page and takes none of its time.
 */
export async function playHost(page: Page, origin: string, store: HostStore): Promise<void> {
  const session = await page.context().newCDPSession(page)

  const answer = ({ channel, method, arguments: args }: HostCall): unknown => {
    if (method === 'Cache') return args.cache === 'get' ? store[String(args.key)] : true
    if (args?.page === 'recordCachePath') return { data: '/data/records' }
    if (method === 'getNetworkType') return 'wifi'
    // A server that has closed meanwhile has nobody waiting for it.
    return channel === 'velmoStudent.Http' ? request(origin, args).catch(() => null) : null
  }
  const send = (message: object) => {
    const text = JSON.stringify(JSON.stringify(message))
    // The page may have gone meanwhile.
    session.send('Runtime.evaluate', { expression: `velmoModule.receive(${text})` }).catch(() => {})
  }
  session.on('Runtime.bindingCalled', async ({ name, payload }) => {
    if (name !== 'tellHost') return
    const call: HostCall = JSON.parse(payload)
    if (call.kind !== 'call') return
    const value = (await answer(call)) ?? null
    if (call.id !== 0) send({ kind: 'reply', id: call.id, value })
    if (call.method === 'ready') send(firstPage)
  })
  await session.send('Runtime.enable')
  await session.send('Runtime.addBinding', { name: 'tellHost' })
  await page.addInitScript('window.velmoHost = { postMessage: text => tellHost(text) }')
}
