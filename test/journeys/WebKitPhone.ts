import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { type AddressInfo, createServer } from 'node:net'
import type { Readable } from 'node:stream'
import { patience, ScriptedPhone, until } from './ScriptedPhone.ts'

async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  await once(server, 'close')
  return port
}

/** An iPhone with the running module in it, in WebKit on a screen that nobody sees. */
export class WebKitPhone extends ScriptedPhone {
  private readonly programs: ChildProcess[] = []
  private session = ''

  private constructor() {
    super()
  }

  /** With a sample of test/gallery in place of the module, if one is named. Null where WebKit does not start. */
  static async open(sample?: string): Promise<WebKitPhone | null> {
    const phone = new WebKitPhone()
    try {
      await phone.start()
    } catch (error) {
      console.error('WebKit does not start:', error)
      await phone.close()
      return null
    }
    try {
      await phone.startModule('ios', sample)
      return phone
    } catch (error) {
      await phone.close()
      throw error
    }
  }

  async type(text: string): Promise<void> {
    const actions = [...text].flatMap(value => ['keyDown', 'keyUp'].map(type => ({ type, value })))
    await this.send('POST', '/actions', { actions: [{ type: 'key', id: 'keyboard', actions }] })
  }

  async inHost<T, A>(run: (argument: A) => T, argument?: A): Promise<Awaited<T>> {
    await this.send('POST', '/frame', { id: null })
    return this.execute(run, argument)
  }

  async close(): Promise<void> {
    if (this.session) await this.send('DELETE', '').catch(() => {})
    process.off('exit', this.stop)
    this.stop()
  }

  protected goTo(url: string): Promise<unknown> {
    return this.send('POST', '/url', { url })
  }

  protected touch(x: number, y: number): Promise<unknown> {
    const move = { type: 'pointerMove', x: Math.round(x), y: Math.round(y) }
    const actions = [move, { type: 'pointerDown', button: 0 }, { type: 'pointerUp', button: 0 }]
    return this.send('POST', '/actions', { actions: [{ type: 'pointer', id: 'finger', actions }] })
  }

  protected async picture(): Promise<Buffer> {
    await this.send('POST', '/frame', { id: null })
    return Buffer.from(String(await this.send('GET', '/screenshot')), 'base64')
  }

  protected async inModule<T, A>(run: (argument: A) => T, argument?: A): Promise<Awaited<T>> {
    await this.send('POST', '/frame', { id: null })
    const frame = await this.send('POST', '/element', {
      using: 'css selector',
      value: 'iframe[title=module]',
    })
    await this.send('POST', '/frame', { id: frame })
    return this.execute(run, argument)
  }

  private execute<T, A>(run: (argument: A) => T, argument?: A): Promise<Awaited<T>> {
    const script = `return (${run})(...arguments)`
    return this.send('POST', '/execute/sync', { script, args: [argument ?? null] }) as Promise<Awaited<T>>
  }

  private async start() {
    process.once('exit', this.stop)
    const screen = this.run('Xvfb', ['-displayfd', '3', '-screen', '0', '1100x1000x24'])
    const [display] = await once(screen.stdio[3] as Readable, 'data', {
      signal: AbortSignal.timeout(patience),
    })
    const port = await freePort()
    this.run('WebKitWebDriver', [`--port=${port}`], { DISPLAY: `:${String(display).trim()}` })
    const address = `http://127.0.0.1:${port}/session`
    const options = { args: ['--automation', '--autoplay-policy=allow'] }
    const capabilities = { alwaysMatch: { 'webkitgtk:browserOptions': options } }
    const { sessionId } = Object(await until('WebKit', () => this.request(address, 'POST', { capabilities })))
    this.session = `${address}/${sessionId}`
    await this.send('POST', '/window/rect', { width: 1100, height: 1000 })
  }

  /** Each program leads a group of its own, which ends with it: the browser does not end with its driver. */
  private run(name: string, args: string[], env: NodeJS.ProcessEnv = {}): ChildProcess {
    const program = spawn(name, args, {
      detached: true,
      stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
      env: { ...process.env, ...env },
    })
    program.on('error', () => {})
    this.programs.push(program)
    return program
  }

  private readonly stop = () => {
    for (const { pid } of this.programs.splice(0).reverse()) {
      try {
        if (pid) process.kill(-pid, 'SIGKILL')
      } catch {
        // It has ended by itself.
      }
    }
  }

  private send(method: string, path: string, body?: object): Promise<unknown> {
    return this.request(this.session + path, method, body)
  }

  private async request(url: string, method: string, body?: object): Promise<unknown> {
    const reply = await fetch(url, {
      method,
      body: body ? JSON.stringify(body) : null,
      signal: AbortSignal.timeout(patience),
    })
    const { value } = (await reply.json()) as { value: unknown }
    if (!reply.ok) throw new Error(`${Object(value).error}: ${Object(value).message}`)
    return value
  }
}
