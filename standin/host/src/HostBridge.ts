type Json = Record<string, unknown>

/** Answers one method of a channel. What it returns is the reply; what it throws is the channel's error reply. */
type HostMethod = (args: unknown) => unknown
export type HostChannel = Record<string, HostMethod>

/** An error reply with a code of its own. */
export class HostFailure extends Error {
  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message)
  }
}

/** How the next call of a method goes instead of the usual way. */
export interface Behaviour {
  /** Milliseconds before the answer. */
  delay?: number
  reply?: unknown
  error?: { code: string; message: string }
  /** A message sent as it is, for broken JSON; "$id" becomes the number of the call. */
  raw?: string
  /** No answer at all. */
  silent?: boolean
  /** As if the host did not know the method. */
  unhandled?: boolean
  /** How many calls it holds for; one when not given. */
  times?: number
}

export interface HostCall {
  channel: string
  method: string
  args: unknown
  time: number
}

class ModuleClosed extends Error {
  override readonly message = 'The module was closed'
}

/** The host's end of the messages between host and module. */
export class HostBridge {
  /** Every call of the module, the latest last. */
  readonly calls: HostCall[] = []
  private frame: Window | null = null
  private readonly channels = new Map<string, HostChannel>()
  private readonly planned = new Map<string, Behaviour[]>()
  private readonly waiting = new Map<number, { resolve(value: unknown): void; reject(error: Error): void }>()
  private readonly startListeners: (() => void)[] = []
  private lastId = 0

  constructor(private readonly moduleOrigin: string) {
    window.addEventListener('message', event => {
      if (event.origin !== moduleOrigin || event.source !== this.frame) return
      void this.receive(JSON.parse(String(event.data)))
    })
  }

  /** Adds methods to a channel; several files may serve one channel. */
  serve(name: string, methods: HostChannel): void {
    this.channels.set(name, { ...this.channels.get(name), ...methods })
  }

  connect(frame: Window | null): void {
    if (frame === this.frame) return
    this.frame = frame
    this.startAnew()
  }

  /** Runs whenever a module starts. What a former one has left, whose page was loaded anew, has to end then. */
  onStart(listener: () => void): void {
    this.startListeners.push(listener)
  }

  private startAnew() {
    for (const { reject } of this.waiting.values()) reject(new ModuleClosed())
    this.waiting.clear()
    for (const listener of this.startListeners) listener()
  }

  /** Calls the module. */
  call(channel: string, method: string, args: unknown = null): Promise<unknown> {
    const id = ++this.lastId
    return new Promise((resolve, reject) => {
      this.waiting.set(id, { resolve, reject })
      this.send({ kind: 'call', id, channel, method, arguments: args })
    })
  }

  /** Tells the module of something. One that has not begun yet, or closes meanwhile, learns it when it starts. */
  async tell(channel: string, method: string, args: unknown = null): Promise<void> {
    try {
      await this.call(channel, method, args)
    } catch (error) {
      if (!(error instanceof ModuleClosed)) throw error
    }
  }

  /** Tells the module that another app has taken the screen, or has given it back. */
  showModule(visible: boolean): void {
    this.frame?.postMessage({ visibility: visible ? 'visible' : 'hidden' }, this.moduleOrigin)
  }

  /** Plans how the next call of a method goes. */
  next(channel: string, method: string, behaviour: Behaviour): void {
    const key = `${channel} ${method}`
    const times = behaviour.times ?? 1
    this.planned.set(key, [...(this.planned.get(key) ?? []), ...Array<Behaviour>(times).fill(behaviour)])
  }

  private async receive(message: Json) {
    const id = Number(message.id)
    if (message.kind === 'call')
      return this.answer(id, String(message.channel), String(message.method), message.arguments)
    const call = this.waiting.get(id)
    this.waiting.delete(id)
    if (message.kind === 'reply') call?.resolve(message.value)
    else call?.reject(new Error(String(message.message)))
  }

  private async answer(id: number, channel: string, method: string, args: unknown) {
    this.calls.push({ channel, method, args, time: Date.now() })
    if (channel === 'velmoStudent.System' && method === 'ready') {
      this.startAnew()
    }
    const plan = this.planned.get(`${channel} ${method}`)?.shift() ?? {}
    if (plan.delay) await new Promise(resolve => setTimeout(resolve, plan.delay))
    if (plan.silent) return
    if (plan.raw !== undefined) return this.post(plan.raw.replace('$id', String(id)))
    if (plan.error) return this.send({ kind: 'error', id, ...plan.error })
    if (plan.unhandled) return this.send({ kind: 'reply', id, value: null })
    if ('reply' in plan) return this.send({ kind: 'reply', id, value: plan.reply })
    try {
      const value = (await this.channels.get(channel)?.[method]?.(args)) ?? null
      this.send({ kind: 'reply', id, value })
    } catch (error) {
      const code = error instanceof HostFailure ? error.code : 'error'
      this.send({ kind: 'error', id, code, message: error instanceof Error ? error.message : String(error) })
    }
  }

  private send(message: Json) {
    // Whoever calls with this id wants no answer.
    if (message.id === 0) return
    this.post(JSON.stringify(message))
  }

  private post(text: string) {
    this.frame?.postMessage(text, this.moduleOrigin)
  }
}
