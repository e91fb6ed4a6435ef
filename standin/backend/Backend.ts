import type { IncomingMessage, RequestListener, ServerResponse } from 'node:http'
import { buffer } from 'node:stream/consumers'

export interface Call {
  path: string
  /** The decoded JSON or form fields. */
  data: Record<string, unknown>
  headers: IncomingMessage['headers']
  backend: Backend
}

/** What a route answers: the payload of a success, or a whole envelope through `refuse`. */
export type Answer = (call: Call) => unknown

export class Refusal {
  constructor(
    readonly state: number,
    readonly note: string,
  ) {}
}

/** The next replies to a path, for tests and for trying out a bad network. */
export interface Trouble {
  path: string
  delay?: number
  status?: number
  /** Sent as it is in place of the envelope. */
  raw?: string
  /** Closes the connection without a reply. */
  drop?: boolean
  /** How many replies it holds for; once when not given. */
  times?: number
}

/** Plays the product's back end. Routes come from the files in `routes`. */
export class Backend {
  readonly calls: Call[] = []
  private readonly routes = new Map<string, Answer>()
  private troubles: Trouble[] = []

  constructor(readonly origin: string) {}

  route(path: string, answer: Answer): void {
    this.routes.set(path, answer)
  }

  trouble(trouble: Trouble): void {
    this.troubles.push({ times: 1, ...trouble })
  }

  readonly listener: RequestListener = (request, response) => {
    void this.answer(request, response).catch(error => {
      console.error(error)
      response.writeHead(500).end()
    })
  }

  private async answer(request: IncomingMessage, response: ServerResponse) {
    const path = new URL(request.url ?? '/', 'http://backend').pathname
    const body = (await buffer(request)).toString('utf8')
    const trouble = this.nextTrouble(path)
    if (trouble?.delay) await new Promise(resolve => setTimeout(resolve, trouble.delay))
    if (trouble?.drop) return response.destroy()
    if (trouble?.status || trouble?.raw !== undefined) {
      return response
        .writeHead(trouble.status ?? 200, { 'content-type': 'application/json' })
        .end(trouble.raw ?? '')
    }
    const answer = this.routes.get(path)
    if (!answer) return response.writeHead(404).end()
    const call = {
      path,
      data: readBody(body, request.headers['content-type']),
      headers: request.headers,
      backend: this,
    }
    this.calls.push(call)
    const data = await answer(call)
    const envelope =
      data instanceof Refusal ? { ...data, data: null } : { state: 11, data: data ?? null, note: '' }
    response
      .writeHead(200, { 'content-type': 'application/json; charset=utf-8' })
      .end(JSON.stringify(envelope))
  }

  private nextTrouble(path: string): Trouble | undefined {
    const trouble = this.troubles.find(each => each.path === path || each.path === '*')
    if (trouble?.times) {
      trouble.times -= 1
      if (trouble.times === 0) this.troubles = this.troubles.filter(each => each !== trouble)
    }
    return trouble
  }
}

function readBody(body: string, type = ''): Record<string, unknown> {
  if (type.includes('x-www-form-urlencoded')) return Object.fromEntries(new URLSearchParams(body))
  return body ? Object(JSON.parse(body)) : {}
}
