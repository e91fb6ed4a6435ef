import { type IncomingMessage, type ServerResponse, request as send } from 'node:http'
import { text } from 'node:stream/consumers'
import { backendAddress } from './backendAddress.ts'

/**
 * Sends a request of the module as a native HTTP client would: with "Referer" and "Host" as given, which the
 * host page, being a web page, may not set. Answers the reply as it comes, its status and headers in one header.
 */
export async function relay(
  request: IncomingMessage,
  response: ServerResponse,
  backend: string,
): Promise<void> {
  try {
    const { url, method, headers, body, timeout } = JSON.parse(await text(request))
    const target = new URL(backendAddress(String(url), backend))
    // Buckets of the object storage are names under "localhost", which not every system looks up.
    const to = target.hostname.endsWith('.localhost') ? { hostname: '127.0.0.1' } : {}
    const outgoing = send(target, { method, headers: { host: target.host, ...headers }, ...to }, reply => {
      const head = JSON.stringify({ status: reply.statusCode, headers: reply.headers })
      const length = reply.headers['content-length']
      response.writeHead(200, {
        'x-reply': encodeURIComponent(head),
        ...(length ? { 'content-length': length } : {}),
      })
      reply.pipe(response)
      reply.on('error', () => response.destroy())
    })
    // Here, since a web page with many requests sends some of them late.
    if (timeout) outgoing.setTimeout(timeout, () => outgoing.destroy(new Error('timeout')))
    outgoing.on('error', error => {
      if (response.headersSent) response.destroy()
      else response.writeHead(502).end(error.message)
    })
    response.on('close', () => outgoing.destroy())
    outgoing.end(typeof body === 'string' ? body : undefined)
  } catch (error) {
    response.writeHead(502).end(error instanceof Error ? error.message : 'unreadable request')
  }
}
