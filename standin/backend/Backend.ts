import type { IncomingMessage, RequestListener, ServerResponse } from 'node:http'
import { buffer, text } from 'node:stream/consumers'
import { isSigned } from './isSigned.ts'
import { ObjectStorage } from './ObjectStorage.ts'
import { type Pupil, pupilOfSession } from './pupils.ts'
import { type Trouble, Troubles } from './Troubles.ts'

export interface Call {
  path: string
  /** The decoded JSON or form fields. */
  data: Record<string, unknown>
  /** Here "udid" names the phones whose pupils share what the back end keeps. */
  headers: IncomingMessage['headers']
  /** The phone itself. */
  device: unknown
  /** Null for a request without a session. */
  pupil: Pupil | null
  backend: Backend
}

/** What a route answers: the payload of a success, or a `Refusal`. */
export type Answer = (call: Call) => unknown

export class Refusal {
  constructor(
    readonly state: number,
    readonly note: string,
  ) {}
}

/**
 * What the back end keeps is kept for each phone, so that tests can run side by side. A pupil has a second one whose "udid"
 * is that of the first with a point and more behind it.
 */
const sharedId = (device: unknown): string => String(device).split('.', 1).join()

/** What people and tests tell the back end besides, with the phone that it holds for as "device". */
export type Order = (details: Record<string, unknown>) => unknown

/** Open to whoever has no session, or an old one. */
const logInPath = '/user/login/account'

/** The session has ended. */
const sessionEnded = new Refusal(22, '登录已过期，请重新登录')
const wrongSign = new Refusal(13, '签名错误')
const wrongPupil = new Refusal(14, '登录的是另一个学生')

/** Here "studentId" is whoever has made the contest entries that are sought. */
const entriesOfAnyone = [
  '/apiv2/student/activityWorks/search',
  '/apiv2/common/activityWorks/getUserWorksForStudent',
]

/** Else a request names nobody but the pupil whose session it has. */
const isOf = ({ id }: Pupil, path: string, data: Record<string, unknown>) =>
  [data, Object(data.t)].every(
    ({ userId = id, studentId = id }) =>
      userId === id && (studentId === id || entriesOfAnyone.includes(path)),
  )

/** Plays the product's back end. Routes come from the files in `routes`. */
export class Backend {
  readonly calls: Call[] = []
  readonly objects = new ObjectStorage()
  private readonly routes = new Map<string, Answer>()
  private readonly pages = new Map<string, RequestListener>()
  private readonly troubles = new Troubles()
  private readonly orders = new Map<string, Order>()
  private readonly endedSessions = new Set<string>()

  constructor(readonly origin: string) {}

  route(path: string, answer: Answer): void {
    if (this.routes.has(path)) throw new Error(`Two features answer ${path}`)
    this.routes.set(path, answer)
  }

  /** For what is no JSON: files, and pages for the phone's web view. */
  page(path: string, listener: RequestListener): void {
    this.pages.set(path, listener)
  }

  /** Sent as JSON to "/standin/<name>". */
  order(name: string, order: Order): void {
    this.orders.set(`/standin/${name}`, order)
  }

  trouble(trouble: Trouble): void {
    this.troubles.plan(trouble)
  }

  readonly listener: RequestListener = (request, response) => {
    void this.answer(request, response).catch(error => {
      if (response.destroyed) return
      console.error(error)
      response.writeHead(500).end()
    })
  }

  private async answer(request: IncomingMessage, response: ServerResponse) {
    const object = ObjectStorage.pathOf(request)
    const path = object ?? new URL(request.url ?? '/', 'http://backend').pathname
    if (path.startsWith('/standin/')) {
      const reply = this.steer(path, JSON.parse((await text(request)) || '{}'))
      return response
        .writeHead(200, { 'content-type': 'application/json' })
        .end(JSON.stringify(reply ?? null))
    }
    // A browser asks first whether it may send something; that is no request of the phone.
    const isQuestion = request.method === 'OPTIONS'
    const trouble = isQuestion ? undefined : this.troubles.next(path, request.headers.udid)
    if (trouble?.delay) await new Promise(resolve => setTimeout(resolve, trouble.delay).unref())
    if (trouble?.drop) return response.destroy()
    const content = await buffer(request)
    if (trouble?.status || trouble?.raw !== undefined) {
      return response
        .writeHead(trouble.status ?? 200, { 'content-type': 'application/json' })
        .end(trouble.raw ?? '')
    }
    if (object) return this.objects.answer(object, request, response, { content, cut: trouble?.cut })
    // For a host that leaves the requests to the web view.
    response.setHeader('access-control-allow-origin', '*')
    if (isQuestion) return response.writeHead(204, { 'access-control-allow-headers': '*' }).end()
    const page = this.pages.get(path)
    if (page) return page(request, response)
    const answer = this.routes.get(path)
    if (!answer) return response.writeHead(404).end()
    const data = await this.checked(path, request.headers, content.toString('utf8'), answer)
    if (trouble?.mute) return
    const envelope =
      data instanceof Refusal ? { ...data, data: null } : { state: 11, data: data ?? null, note: '' }
    response
      .writeHead(200, { 'content-type': 'application/json; charset=utf-8' })
      .end(JSON.stringify(envelope))
  }

  /** Answers once the sign and the session of the request are right. */
  private checked(path: string, headers: IncomingMessage['headers'], body: string, answer: Answer): unknown {
    const isForm = Boolean(headers['content-type']?.includes('x-www-form-urlencoded'))
    if (!isSigned(body, isForm, String(headers.sign))) return wrongSign
    const sessionId = String(headers.authtoken ?? '')
    const pupil = this.endedSessions.has(sessionId) ? null : pupilOfSession(sessionId)
    if (sessionId && !pupil && path !== logInPath) return sessionEnded
    const data = isForm ? Object.fromEntries(new URLSearchParams(body)) : Object(JSON.parse(body))
    if (pupil && !isOf(pupil, path, data)) return wrongPupil
    const { udid: device } = headers
    const call = { path, data, headers: { ...headers, udid: sharedId(device) }, device, pupil, backend: this }
    this.calls.push(call)
    return answer(call)
  }

  /** What people and tests tell the back end: how to behave. */
  private steer(path: string, order: Record<string, unknown>): unknown {
    if (path === '/standin/endSession') this.endedSessions.add(String(order.sessionId))
    if (path === '/standin/trouble') this.trouble({ path: '*', ...order })
    if (path !== '/standin/calls')
      return this.orders.get(path)?.({ ...order, device: sharedId(order.device) })
    return this.calls
      .filter(({ device }) => device === order.device)
      .map(({ path, data }) => ({ path, data }))
  }
}
