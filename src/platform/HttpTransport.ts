import { fromBase64 } from './base64.ts'
import { HostError } from './HostTransport.ts'
import { MethodChannel } from './MethodChannel.ts'

export interface HttpRequest {
  method: 'GET' | 'POST'
  url: string
  headers?: Record<string, string>
  body?: string | null
  /** Milliseconds that the server may keep silent; none means the system's own limit. */
  timeout?: number
  /** "bytes" for pictures and other files. */
  responseType?: 'text' | 'bytes'
  signal?: AbortSignal | undefined
  /** The total is null while the server does not tell it. */
  onProgress?: ((received: number, total: number | null) => void) | undefined
}

export interface HttpReply {
  status: number
  /** Names in lower case. */
  headers: Record<string, string>
  text: string
  bytes: Uint8Array<ArrayBuffer> | null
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
let lastId = 0

/** The host's reply: {status, headers, body}, the body of a "bytes" request in Base64. Null without a host client. */
function readReply(value: unknown, asBytes: boolean): HttpReply | null {
  if (value === null) return null
  const { status, headers, body } = Object(value)
  if (typeof status !== 'number') throw new HttpFailure('network', 'The host sent an unreadable reply')
  const text = typeof body === 'string' ? body : ''
  const names = Object.entries(Object(headers)).map(([name, each]) => [name.toLowerCase(), String(each)])
  return {
    status,
    headers: Object.fromEntries(names),
    text: asBytes ? '' : text,
    bytes: asBytes ? fromBase64(text) : null,
  }
}

function failureOf(error: unknown): HttpFailure {
  if (error instanceof HttpFailure) return error
  const message = error instanceof Error ? error.message : String(error)
  const code = error instanceof HostError ? error.code : ''
  return new HttpFailure(failureKinds.find(kind => kind === code) ?? 'network', message)
}

/** A host that has lost a request must not keep the pupil waiting for ever. */
const hostPatience = 60_000

async function throughHost(request: HttpRequest): Promise<HttpReply | null> {
  const {
    signal,
    onProgress,
    responseType = 'text',
    timeout = null,
    body = null,
    headers = {},
    ...rest
  } = request
  const id = `http-${++lastId}`
  const cancel = () => void channel.invokeMethod('cancel', { id }).catch(() => {})
  const over = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  const givenUp = new Promise<never>((_, reject) => {
    const stop = (kind: HttpFailureKind) => {
      cancel()
      reject(new HttpFailure(kind))
    }
    signal?.addEventListener('abort', () => stop('cancelled'), { signal: over.signal })
    if (timeout && !onProgress) timer = setTimeout(stop, hostPatience, 'timeout')
  })
  if (onProgress) {
    progress.set(id, onProgress)
    channel.setMethodCallHandler((_method, args) => {
      const { id: of, received, total } = Object(args)
      progress.get(of)?.(Number(received), typeof total === 'number' ? total : null)
      return null
    })
  }
  try {
    const call = channel.invokeMethod('request', { id, ...rest, headers, body, timeout, responseType })
    return readReply(await Promise.race([call, givenUp]), responseType === 'bytes')
  } catch (error) {
    throw failureOf(error)
  } finally {
    clearTimeout(timer)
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
  let timer: ReturnType<typeof setTimeout> | undefined
  const heard = () => {
    clearTimeout(timer)
    if (!timeout) return
    timer = setTimeout(() => {
      late = true
      ended.abort()
    }, timeout)
  }
  heard()
  try {
    const reply = await fetch(url, {
      method,
      headers: Object.fromEntries(allowed),
      body,
      signal: ended.signal,
    })
    const bytes = await readBody(reply, (received, total) => {
      heard()
      onProgress?.(received, total)
    })
    const asBytes = request.responseType === 'bytes'
    return {
      status: reply.status,
      headers: Object.fromEntries(reply.headers),
      text: asBytes ? '' : new TextDecoder().decode(bytes),
      bytes: asBytes ? bytes : null,
    }
  } catch (error) {
    if (signal?.aborted) throw new HttpFailure('cancelled')
    if (late) throw new HttpFailure('timeout')
    throw failureOf(error)
  } finally {
    clearTimeout(timer)
    ended.abort()
  }
}

async function readBody(
  reply: Response,
  onProgress: NonNullable<HttpRequest['onProgress']>,
): Promise<Uint8Array<ArrayBuffer>> {
  if (!reply.body) return new Uint8Array(await reply.arrayBuffer())
  const total = Number(reply.headers.get('content-length')) || null
  const chunks: Uint8Array<ArrayBuffer>[] = []
  let received = 0
  const reader = reply.body.getReader()
  for (let part = await reader.read(); !part.done; part = await reader.read()) {
    chunks.push(new Uint8Array(part.value))
    received += part.value.length
    onProgress(received, total)
  }
  return new Uint8Array(await new Blob(chunks).arrayBuffer())
}

/**
 * One HTTP exchange, through the host where it offers a client: it may set "Referer" and "Host" and knows no
 * cross-origin rules. Rejects with an `HttpFailure` when there is no reply.
 */
export async function sendHttp(request: HttpRequest): Promise<HttpReply> {
  if (request.signal?.aborted) throw new HttpFailure('cancelled')
  return (await throughHost(request)) ?? (await throughBrowser(request))
}
