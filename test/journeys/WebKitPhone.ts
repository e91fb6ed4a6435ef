import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdirSync, writeFileSync } from 'node:fs'
import { type AddressInfo, createServer } from 'node:net'
import type { Readable } from 'node:stream'
import { inject } from 'vitest'
import { logIn, pupils } from '../../standin/backend/pupils.ts'

/** A WebDriver answer names an element or a frame by this key. */
const elementKey = 'element-6066-11e4-a52e-4f735466cecf'
const patience = 30_000

async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  await once(server, 'close')
  return port
}

/** Repeats until there is an answer. A page on its way, or one that has just gone, may fail until then. */
async function until<T>(what: string, look: () => Promise<T | null>): Promise<T> {
  const end = Date.now() + patience
  let reason: unknown = null
  while (Date.now() < end) {
    try {
      const found = await look()
      if (found) return found
      reason = null
    } catch (error) {
      reason = error
    }
    await new Promise(resolve => setTimeout(resolve, 50))
  }
  throw new Error(`${what} did not come`, { cause: reason })
}

/** An iPhone with the running module in it, in WebKit on a screen that nobody sees. */
export class WebKitPhone {
  private readonly programs: ChildProcess[] = []
  private session = ''

  private constructor() {}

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
      const { host } = inject('standins')
      const page = sample ? `?page=${encodeURIComponent(`test/gallery/index.html?sample=${sample}`)}` : ''
      // A page of the same origin, from which the host's store can be filled before the host runs.
      await phone.send('POST', '/url', { url: `${host}/files/none` })
      const store = { system: 'ios', 'velmo:UserData_Student_VelMo': JSON.stringify(logIn(pupils.junior)) }
      await phone.execute(items => Object.assign(localStorage, items), store)
      await phone.send('POST', '/url', { url: `${host}/${page}` })
      return phone
    } catch (error) {
      await phone.close()
      throw error
    }
  }

  /** Taps a button of the current screen by its text or label, as soon as it is there and rests. */
  async tap(name: string): Promise<void> {
    let place = ''
    await until(`A tap on ${name}`, async () => {
      const found = await this.inModule(text => {
        const buttons = document.querySelectorAll<HTMLElement>(
          ':root:not([data-held]) :not([data-moving]) > [data-route]:not([inert]) button:enabled',
        )
        const named = [...buttons].flatMap(button => {
          const { left, right, top } = button.getBoundingClientRect()
          // What a pager keeps beside its page has the same texts.
          const isOnPage = right > left && left >= 0 && right <= innerWidth
          const label = button.ariaLabel ?? button.textContent ?? ''
          return isOnPage && label.includes(text) ? [{ button, label, place: `${left},${top}` }] : []
        })
        return named.find(({ label }) => label === text) ?? named[0] ?? null
      }, name)
      const rests = found?.place === place
      place = found?.place ?? ''
      if (!found || !rests) return false
      const id = Object(found.button)[elementKey]
      await this.send('POST', `/element/${id}/click`, {})
      return true
    })
  }

  /** Presses the keys, which go to whatever has the focus. */
  async type(text: string): Promise<void> {
    const actions = [...text].flatMap(value => ['keyDown', 'keyUp'].map(type => ({ type, value })))
    await this.send('POST', '/actions', { actions: [{ type: 'key', id: 'keyboard', actions }] })
  }

  /** Waits until the function gives anything but null or false in the module, and answers that. */
  see<T, A>(look: (argument: A) => T, argument?: A): Promise<NonNullable<T>> {
    return until(String(look), async () => (await this.inModule(look, argument)) ?? null) as never
  }

  /** Waits until the current screen shows the text. */
  async read(text: string): Promise<void> {
    const isShown = (wanted: string) =>
      [
        ...document.querySelectorAll<HTMLElement>(
          ':root:not([data-held]) :not([data-moving]) > [data-route]:not([inert])',
        ),
      ].some(screen => screen.textContent?.includes(wanted))
    await until(text, () => this.inModule(isShown, text))
  }

  /** Runs the function in the host's page. */
  async inHost<T, A>(run: (argument: A) => T, argument?: A): Promise<Awaited<T>> {
    await this.send('POST', '/frame', { id: null })
    return this.execute(run, argument)
  }

  /** Saves what the browser shows as a picture under build/shots. */
  async shot(name: string): Promise<void> {
    await this.send('POST', '/frame', { id: null })
    mkdirSync('build/shots', { recursive: true })
    const picture = String(await this.send('GET', '/screenshot'))
    writeFileSync(`build/shots/${name}.png`, Buffer.from(picture, 'base64'))
  }

  async close(): Promise<void> {
    if (this.session) await this.send('DELETE', '').catch(() => {})
    process.off('exit', this.stop)
    this.stop()
  }

  private async inModule<T, A>(run: (argument: A) => T, argument?: A): Promise<Awaited<T>> {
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
