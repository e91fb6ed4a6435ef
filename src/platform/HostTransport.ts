import { afterAwake } from './afterAwake.ts'
import type { Patience } from './hostPatience.ts'
import { asMap, toJsonText } from './json.ts'

/** What the host puts into the page before the module runs. */
interface VelmoHost {
  postMessage(text: string): void
}

declare global {
  interface Window {
    velmoHost?: VelmoHost
    velmoModule?: { receive(text: string): void }
  }
}

/** An error reply of the host. */
export class HostError extends Error {
  override readonly name = 'HostError'

  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message)
  }
}

/** The host has not answered in time, or in a way that nobody can read. */
export class LostAnswer extends HostError {
  constructor(code: 'timeout' | 'format') {
    super(code, '应用没有响应，请重试')
  }
}

export type CallHandler = (method: string, args: unknown) => unknown

interface Waiting {
  endLimit: () => void
  resolve(value: unknown): void
  reject(error: HostError): void
}

const handlers = new Map<string, CallHandler>()
const waiting = new Map<number, Waiting>()
let lastId = Date.now() % 2 ** 30

/**
 * Names a call, or something that the host does for the module. Not from 1: what belongs to the page before, which was
 * loaded anew, must not pass for something of this one.
 */
export const newId = (): number => ++lastId

const send = (message: object) => window.velmoHost?.postMessage(toJsonText(message))

function read(text: string): Record<string, unknown> | null {
  try {
    return asMap(JSON.parse(text))
  } catch {
    // A damaged reply still ends the call that it names, so that nobody waits for ever.
    const id = /"kind"\s*:\s*"(?:reply|error)"/.test(text) && /"id"\s*:\s*(\d+)/.exec(text)?.[1]
    return id ? { kind: 'unreadable', id: Number(id) } : null
  }
}

async function answer(message: Record<string, unknown>) {
  const { id, channel, method } = message
  try {
    const handler = handlers.get(String(channel))
    const value = (await handler?.(String(method), message.arguments ?? null)) ?? null
    send({ kind: 'reply', id, value })
  } catch (error) {
    const code = error instanceof HostError ? error.code : 'error'
    send({ kind: 'error', id, code, message: error instanceof Error ? error.message : String(error) })
  }
}

function settle(message: Record<string, unknown>) {
  const call = waiting.get(Number(message.id))
  if (!call) return
  waiting.delete(Number(message.id))
  call.endLimit()
  if (message.kind === 'reply') call.resolve(message.value ?? null)
  else if (message.kind === 'unreadable') call.reject(new LostAnswer('format'))
  else call.reject(new HostError(String(message.code ?? 'error'), String(message.message ?? '')))
}

function receive(text: string) {
  const message = read(text)
  if (message?.kind === 'call') void answer(message)
  else if (message && /^(reply|error|unreadable)$/.test(String(message.kind))) settle(message)
}

/** The one road of JSON messages between the module and its host. `MethodChannel` is what the module calls. */
export const HostTransport = {
  /** Answers null when there is no host, as for a method that a host does not handle. */
  call(channel: string, method: string, args: unknown, { within, mayBeSilent }: Patience): Promise<unknown> {
    if (!window.velmoHost) return Promise.resolve(null)
    window.velmoModule ??= { receive }
    const id = newId()
    return new Promise((resolve, reject) => {
      const endLimit = afterAwake(within, () => {
        waiting.delete(id)
        if (mayBeSilent) resolve(null)
        else reject(new LostAnswer('timeout'))
      })
      waiting.set(id, { endLimit, resolve, reject })
      send({ kind: 'call', id, channel, method, arguments: args ?? null })
    })
  },

  /** For what needs no answer and may get lost: the id 0 spares the host the way back. */
  tell(channel: string, method: string, args: unknown): void {
    try {
      send({ kind: 'call', id: 0, channel, method, arguments: args })
    } catch {}
  },

  handle(channel: string, handler: CallHandler | null): void {
    window.velmoModule ??= { receive }
    if (handler) handlers.set(channel, handler)
    else handlers.delete(channel)
  },
}
