/** What the page finds in the host's store, by key. */
export type HostStore = Record<string, unknown>

interface HostCall {
  kind: string
  id: number
  channel: string
  method: string
  arguments: Record<string, unknown>
}

/**
 * Runs in the page before the module: a host that names the home page, keeps a store and sends requests to the
 * server of the page itself.
 */
export function playHost(store: HostStore): void {
  const send = (message: object) => window.velmoModule?.receive(JSON.stringify(message))

  async function request({ url, method, headers, body }: Record<string, unknown>) {
    const { pathname } = new URL(String(url))
    const reply = await fetch(pathname, {
      method: String(method),
      headers: Object(headers),
      body: typeof body === 'string' ? body : null,
    })
    return { status: reply.status, headers: Object.fromEntries(reply.headers), body: await reply.text() }
  }

  function answer({ channel, method, arguments: args }: HostCall): unknown {
    if (method === 'Cache') return args.cache === 'get' ? store[String(args.key)] : true
    if (channel === 'velmoStudent.Http') return request(args)
    if (method === 'ready')
      send({
        kind: 'call',
        id: 0,
        channel: 'velmoStudent.Route',
        method: 'setInitRoute',
        arguments: '/page_home',
      })
    return null
  }

  // A call and its answer are tasks of their own, as between a web view and its app.
  const { port1, port2 } = new MessageChannel()
  port2.onmessage = async ({ data }) => {
    const call: HostCall = JSON.parse(data)
    if (call.kind === 'call') send({ kind: 'reply', id: call.id, value: (await answer(call)) ?? null })
  }
  window.velmoHost = { postMessage: text => port1.postMessage(text) }
}
