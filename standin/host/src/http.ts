import { toBase64 } from '@/platform/base64.ts'
import { phoneHeader } from './device.ts'
import { type HostBridge, HostFailure } from './HostBridge.ts'

/** Larger files are handed over in slices, since one long text would stop the module's screen. */
const wholeLimit = 512 * 1024

/** The host's HTTP client, without the limits that a browser puts on a page. */
export function serveHttp(bridge: HostBridge): void {
  const running = new Map<string, AbortController>()
  /** The files that have come, until the module has taken them over. */
  const files = new Map<string, Blob>()

  bridge.onStart(() => {
    for (const stop of running.values()) stop.abort('cancelled')
    files.clear()
  })

  async function request(args: unknown) {
    const { id, url, method, headers, body, timeout, responseType } = Object(args)
    const stop = new AbortController()
    running.set(id, stop)
    try {
      const relayed = { url, method, body, timeout, headers: { ...phoneHeader(), ...headers } }
      const order = { method: 'POST', body: JSON.stringify(relayed), signal: stop.signal }
      const reply = await fetch('/relay', order)
      if (!reply.ok) {
        const reason = await reply.text()
        throw new HostFailure(reason === 'timeout' ? reason : 'network', reason)
      }
      const head = JSON.parse(decodeURIComponent(reply.headers.get('x-reply') ?? '{}'))
      const content = await collect(reply, received => {
        const total = Number(head.headers['content-length']) || null
        if (responseType === 'bytes')
          void bridge.call('velmoStudent.Http', 'progress', { id, received, total }).catch(() => {})
      })
      if (responseType !== 'bytes') return { ...head, body: await content.text() }
      if (content.size <= wholeLimit) return { ...head, body: await toBase64(content) }
      files.set(id, content)
      return { ...head, length: content.size }
    } catch (error) {
      if (stop.signal.aborted) throw new HostFailure(String(stop.signal.reason), 'The request was ended')
      throw error instanceof HostFailure ? error : new HostFailure('network', String(error))
    } finally {
      running.delete(id)
    }
  }

  bridge.serve('velmoStudent.Http', {
    request,
    read: args => {
      const { id, offset, length } = Object(args)
      const file = files.get(id)
      return file ? toBase64(file.slice(offset, offset + length)) : null
    },
    cancel: args => {
      const { id } = Object(args)
      files.delete(id)
      running.get(id)?.abort('cancelled')
    },
  })
}

async function collect(reply: Response, onProgress: (received: number) => void): Promise<Blob> {
  const parts: BlobPart[] = []
  let received = 0
  const reader = reply.body?.getReader()
  for (let part = await reader?.read(); part && !part.done; part = await reader?.read()) {
    parts.push(new Uint8Array(part.value))
    received += part.value.length
    onProgress(received)
  }
  return new Blob(parts)
}
