import { afterAwake } from './afterAwake.ts'
import { fromBase64 } from './base64.ts'
import { HostError, LostAnswer, newId } from './HostTransport.ts'
import { MethodChannel } from './MethodChannel.ts'

export interface HttpRequest {
  method: 'GET' | 'POST'
  url: string
  headers?: Record<string, string>
  body?: string | null
  /** Milliseconds that the server may keep silent; none means the system's own limit. */
  timeout?: number
  /** "file" for pictures, sounds and films, which may be too large for a text. */
  responseType?: 'text' | 'file'
  signal?: AbortSignal | undefined
  /** The total is null while the server does not tell it. */
  onProgress?: ((received: number, total: number | null) => void) | undefined
}

export interface HttpReply {
  status: number
  /** Names in lower case. */
  headers: Record<string, string>
  text: string
  file: Blob | null
}

const failureKinds = ['network', 'connectTimeout', 'timeout', 'cancelled'] as const

/** "connectTimeout" where the host can tell that not even a connection came about. */
export type HttpFailureKind = (typeof failureKinds)[number]

/** No reply at all. A reply with an error status is a reply. */
export class HttpFailure extends Error {
  override readonly name = 'HttpFailure'

  constructor(
    readonly kind: HttpFailureKind,
    message: string = kind,
  ) {
    super(message)
  }
}

const channel = new MethodChannel('velmoStudent.Http')
const progress = new Map<string, NonNullable<HttpRequest['onProgress']>>()

/** So many bytes of a file come from the host at a time, so that neither memory nor the screen suffers. */
const sliceLength = 512 * 1024

async function readSlices(id: string, length: number, over: AbortSignal): Promise<Blob> {
  const slices: Blob[] = []
  for (let offset = 0; offset < length; ) {
    over.throwIfAborted()
    const slice = await channel.invokeMethod('read', { id, offset, length: sliceLength })
    const bytes = fromBase64(typeof slice === 'string' ? slice : '')
    if (bytes.length === 0) throw new HttpFailure('network', 'The host has lost the file')
    slices.push(new Blob([bytes]))
    offset += bytes.length
  }
  return new Blob(slices)
}

function failureOf(error: unknown): HttpFailure {
  if (error instanceof HttpFailure) return error
  const message = error instanceof Error ? error.message : String(error)
  const code = error instanceof HostError ? error.code : ''
  return new HttpFailure(failureKinds.find(kind => kind === code) ?? 'network', message)
}

/** So long may the host take to bring a film, in milliseconds. */
const fileLimit = 3_600_000

/** Null without a host client. */
async function throughHost(request: HttpRequest): Promise<HttpReply | null> {
  const { signal, onProgress, responseType, timeout = null, body = null, headers = {}, ...rest } = request
  const id = `http-${newId()}`
  const over = new AbortController()
  const cancel = () => void channel.invokeMethod('cancel', { id }).catch(() => {})
  const givenUp = new Promise<never>((_, reject) => {
    const stop = () => reject(new HttpFailure('cancelled'))
    signal?.addEventListener('abort', stop, { signal: over.signal })
  })
  const exchange = async (): Promise<HttpReply | null> => {
    const isFile = responseType === 'file'
    const call = { id, ...rest, headers, body, timeout, responseType: isFile ? 'bytes' : 'text' }
    const reply = await channel.invokeMethod('request', call, { within: isFile ? fileLimit : undefined })
    if (reply === null) return null
    const { status, headers: given, body: content, length } = Object(reply)
    if (typeof status !== 'number') throw new HttpFailure('network', 'The host sent an unreadable reply')
    const names = Object.entries(Object(given)).map(([name, each]) => [name.toLowerCase(), String(each)])
    const head = { status, headers: Object.fromEntries(names) }
    const text = typeof content === 'string' ? content : ''
    if (!isFile) return { ...head, text, file: null }
    if (typeof length !== 'number') return { ...head, text: '', file: new Blob([fromBase64(text)]) }
    const file = await readSlices(id, length, over.signal)
    cancel()
    return { ...head, text: '', file }
  }
  if (onProgress) {
    progress.set(id, onProgress)
    channel.setMethodCallHandler((_method, args) => {
      const { id: of, received, total } = Object(args)
      progress.get(of)?.(Number(received), typeof total === 'number' ? total : null)
      return null
    })
  }
  try {
    return await Promise.race([exchange(), givenUp])
  } catch (error) {
    // The host has something to end unless it has given up itself.
    if (!(error instanceof HostError) || error instanceof LostAnswer) cancel()
    throw failureOf(error)
  } finally {
    over.abort()
    progress.delete(id)
  }
}

// A browser may not set these; only a host can.
const forbidden = new Set(['referer', 'host'])

async function throughBrowser(request: HttpRequest): Promise<HttpReply> {
  const { url, method, headers = {}, body = null, timeout, signal, onProgress } = request
  const allowed = Object.entries(headers).filter(([name]) => !forbidden.has(name.toLowerCase()))
  const ended = new AbortController()
  signal?.addEventListener('abort', () => ended.abort(), { signal: ended.signal })
  let late = false
  let endLimit = () => {}
  const heard = () => {
    endLimit()
    if (!timeout) return
    endLimit = afterAwake(timeout, () => {
      late = true
      ended.abort()
    })
  }
  heard()
  try {
    const reply = await fetch(url, {
      method,
      headers: Object.fromEntries(allowed),
      body,
      signal: ended.signal,
    })
    const content = watched(reply, (received, total) => {
      heard()
      onProgress?.(received, total)
    })
    const isFile = request.responseType === 'file'
    return {
      status: reply.status,
      headers: Object.fromEntries(reply.headers),
      text: isFile ? '' : await content.text(),
      file: isFile ? await content.blob() : null,
    }
  } catch (error) {
    if (signal?.aborted) throw new HttpFailure('cancelled')
    if (late) throw new HttpFailure('timeout')
    throw failureOf(error)
  } finally {
    endLimit()
    ended.abort()
  }
}

/** The reply, telling how much of it has come. */
function watched(reply: Response, onProgress: NonNullable<HttpRequest['onProgress']>): Response {
  const total = Number(reply.headers.get('content-length')) || null
  let received = 0
  const counter = new TransformStream<Uint8Array<ArrayBuffer>, Uint8Array<ArrayBuffer>>({
    transform(part, passed) {
      received += part.length
      onProgress(received, total)
      passed.enqueue(part)
    },
  })
  return reply.body ? new Response(reply.body.pipeThrough(counter)) : reply
}

/**
 * One HTTP exchange, through the host where it offers a client: it may set "Referer" and "Host" and knows no
 * cross-origin rules. Rejects with an `HttpFailure` when there is no reply.
 */
export async function sendHttp(request: HttpRequest): Promise<HttpReply> {
  if (request.signal?.aborted) throw new HttpFailure('cancelled')
  return (await throughHost(request)) ?? (await throughBrowser(request))
}
