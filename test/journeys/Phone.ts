import { mkdirSync } from 'node:fs'
import { type Browser, chromium, type FrameLocator, type Locator, type Page } from 'playwright-core'
import { inject } from 'vitest'
import { findChromium } from '../../scripts/chromium.ts'
import { logIn, pupils } from '../../standin/backend/pupils.ts'
import type { Trouble } from '../../standin/backend/Troubles.ts'
import type { SpeechState } from '../../standin/host/src/evaluate/SpeechSettings.ts'
import type { Behaviour, HostCall } from '../../standin/host/src/HostBridge.ts'

export interface PhoneOptions {
  system?: 'android' | 'ios'
  model?: 'Phone 375' | 'Small phone 320' | 'Large phone 414' | 'Tablet 768'
  /** A sample of test/gallery to show in place of the module. */
  sample?: string
  /** Entries of the host's key-value store before the module starts. */
  store?: Record<string, unknown>
  /** Where the host starts the module: a choice of its page. */
  start?: 'home' | 'no page'
  /** Who is logged in, with a session that the back end knows; nobody when not given. */
  pupil?: keyof typeof pupils
  /** The first phone of a pupil who has several: the back end keeps their answers together. */
  beside?: Phone
}

export const startBrowser = (executablePath: string): Promise<Browser> =>
  chromium.launch({
    executablePath,
    args: [
      '--disable-gpu',
      '--disable-quic',
      '--disable-background-networking',
      '--autoplay-policy=no-user-gesture-required',
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
    ],
  })

let browser: Promise<Browser> | null = null
const forget = () => {
  browser = null
}

/** One browser for all files of a worker, with which it ends; each phone is a context of its own. */
export function launch(): Promise<Browser> {
  browser ??= startBrowser(findChromium()).then(started => started.on('disconnected', forget))
  browser.catch(forget)
  return browser
}

export async function closePhones(): Promise<void> {
  const contexts = (await browser)?.contexts() ?? []
  await Promise.all(contexts.map(context => context.close()))
}

/**
 * Playwright soon looks only twice a second for what a test awaits, and has no setting for it. Most waits are for a
 * screen that comes after 0.4 s: looking ten times a second spares a quarter of a journey's time.
 */
function lookOften(page: Page) {
  const frame = Object(page)._connection?.toImpl?.(page.mainFrame())
  const frames = frame ? Object.getPrototypeOf(frame) : {}
  if (!frames.retryWithProgressAndTimeouts) return
  frames.retryWithProgressAndBackoff = function (progress: unknown, look: unknown) {
    return this.retryWithProgressAndTimeouts(progress, [20, 50, 100], look)
  }
}

/** A phone with the running module in it, for a test to tap on and to look at. */
export class Phone {
  /** What the browser reported as uncaught, in the module and in the host. */
  readonly errors: string[] = []

  private constructor(readonly page: Page) {
    page.on('pageerror', error => this.errors.push(String(error)))
  }

  static async open({
    system = 'android',
    model = 'Phone 375',
    sample,
    store = {},
    pupil,
    start = 'home',
    beside,
  }: PhoneOptions = {}): Promise<Phone> {
    const context = await (await launch()).newContext({
      viewport: { width: 1300, height: 1100 },
      hasTouch: true,
    })
    const page = await context.newPage()
    const user = pupil ? { UserData_Student_VelMo: logIn(pupils[pupil]) } : {}
    const household = beside ? { loadPublicData: await beside.publicDataOfNext() } : {}
    const entries = {
      system,
      model,
      start,
      ...Object.fromEntries(
        Object.entries({ ...user, ...household, ...store }).map(([key, value]) => [
          `velmo:${key}`,
          JSON.stringify(value),
        ]),
      ),
    }
    const { host } = inject('standins')
    await page.addInitScript(
      ([origin, items]) => {
        if (location.origin !== origin || sessionStorage.getItem('filled')) return
        sessionStorage.setItem('filled', 'yes')
        for (const [key, value] of Object.entries(items)) localStorage.setItem(key, value)
      },
      [host, entries] as const,
    )
    lookOften(page)
    const phone = new Phone(page)
    const gallery = encodeURIComponent(`test/gallery/index.html?sample=${sample}`)
    // In place of the blank page, to which a swipe could otherwise lead the browser back.
    await page.evaluate(address => location.replace(address), sample ? `${host}/?page=${gallery}` : host)
    await page.waitForURL(`${host}/**`)
    return phone
  }

  private async publicDataOfNext() {
    const data = JSON.parse(await this.page.evaluate(() => localStorage['velmo:loadPublicData']))
    data.requestPublicHeaders.udid += `.${crypto.randomUUID()}`
    return data
  }

  /** The module's own page. */
  get screen(): FrameLocator {
    return this.page.frameLocator('iframe[title=module]')
  }

  /** What is on top in the module: the current screen, dialog or sheet, as soon as it takes taps. */
  get top(): Locator {
    return this.screen.locator(':root:not([data-held]) :not([data-moving]) > [data-route]:not([inert])')
  }

  /** The text as the pupil sees it: cards that lie beside the one on show do not count. */
  seen(text: string | RegExp): Locator {
    return this.top.getByText(text).filter({ visible: true }).first()
  }

  see(text: string | RegExp): Promise<void> {
    return this.seen(text).waitFor()
  }

  /** Taps a button of the current screen by its text or label. */
  async tap(name: string): Promise<void> {
    await this.top.getByRole('button', { name, exact: true }).tap()
  }

  /** Taps again as long as a control takes the tap for a second one, which it leaves out. */
  async tapUntil(target: Locator, sought: Locator): Promise<void> {
    const end = Date.now() + 15_000
    while (!(await sought.isVisible())) {
      if (Date.now() > end) throw new Error(`No tap on ${target} brings ${sought}`)
      await target.tap({ timeout: 1000 }).catch(() => {})
      await sought.waitFor({ timeout: 1000 }).catch(() => {})
    }
  }

  /** As a child does who expects more of two taps. */
  async tapTwice(target: Locator): Promise<void> {
    const { x = 0, y = 0, width = 0, height = 0 } = (await target.boundingBox()) ?? {}
    for (let tap = 0; tap < 2; tap++) await this.page.touchscreen.tap(x + width / 2, y + height / 2)
  }

  /** From the home tab to the whole list of homework. */
  async openHomework(): Promise<void> {
    await this.top.getByRole('button', { name: '查看更多' }).first().tap()
    await this.arrivedAt('MoreTaskPage')
  }

  /** Whether the pupil can tap on the middle of it without scrolling. */
  isInReach(target: Locator): Promise<boolean> {
    return target.evaluate(element => {
      const { left, top, width, height } = element.getBoundingClientRect()
      return element.contains(document.elementFromPoint(left + width / 2, top + height / 2))
    })
  }

  /** Waits until a screen of the class is on top. */
  async arrivedAt(name: string): Promise<void> {
    await this.screen.locator(`[data-route=${name}]:not([inert])`).waitFor()
  }

  /**
   * Draws a finger across the screen, in logical pixels of the phone. It leaves the screen at full speed, or after
   * it has rested for some milliseconds.
   */
  async swipe(from: [x: number, y: number], to: [x: number, y: number], rest = 0): Promise<void> {
    const frame = await this.page.locator('iframe[title=module]').boundingBox()
    const session = await this.page.context().newCDPSession(this.page)
    const steps = 8
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', part: number) => {
      const x = (frame?.x ?? 0) + from[0] + (to[0] - from[0]) * part
      const y = (frame?.y ?? 0) + from[1] + (to[1] - from[1]) * part
      return session.send('Input.dispatchTouchEvent', {
        type,
        touchPoints: type === 'touchEnd' ? [] : [{ x, y }],
      })
    }
    await touch('touchStart', 0)
    for (let step = 1; step <= steps; step++) await touch('touchMove', step / steps)
    if (rest) await this.page.waitForTimeout(rest)
    await touch('touchEnd', 1)
    await session.detach()
  }

  /** Gives the lower half of the screen to another app. */
  async split(): Promise<void> {
    await this.page.locator('iframe[title=module]').evaluate(frame => {
      frame.style.height = '50%'
    })
  }

  /** Calls the module as the host does. */
  call(channel: string, method: string, args: unknown = null): Promise<unknown> {
    return this.page.evaluate(([to, name, value]) => window.standin.bridge.call(to, name, value), [
      channel,
      method,
      args,
    ] as const)
  }

  /** The phone's own back button. Answers whether the module has used it. */
  back(): Promise<unknown> {
    return this.call('velmoStudent.System', 'back')
  }

  /** How the engines hear the pupil from now on. */
  async setSpeech(state: Partial<SpeechState>): Promise<void> {
    await this.page.evaluate(part => window.standin.speech.change(part), state)
  }

  /** Plans how the host answers the next call of a method. */
  async next(channel: string, method: string, behaviour: Behaviour): Promise<void> {
    await this.page.evaluate(([to, name, plan]) => window.standin.bridge.next(to, name, plan), [
      channel,
      method,
      behaviour,
    ] as const)
  }

  /** The calls that the module has made of a method. */
  async calls(channel: string, method: string): Promise<HostCall[]> {
    const all = await this.page.evaluate(() => window.standin.bridge.calls)
    return all.filter(call => call.channel === channel && call.method === method)
  }

  /** Plans how the back end answers this phone's next request to a path. */
  async trouble(trouble: Trouble): Promise<void> {
    await this.page.evaluate(plan => window.standin.steerBackend('trouble', plan), trouble)
  }

  /** What the back end got from this phone at a path. */
  async requests(path: string): Promise<unknown[]> {
    const all = await this.page.evaluate(() => window.standin.steerBackend('calls'))
    return Array.isArray(all) ? all.filter(call => call.path === path).map(call => call.data) : []
  }

  /** Waits until the module has shown the toast, which may have left the screen since. */
  async toasted(text: string): Promise<void> {
    await this.page.waitForFunction(
      wanted =>
        window.standin.bridge.calls.some(
          ({ method, args }) => method === 'toast' && Object(args).content.includes(wanted),
        ),
      text,
    )
  }

  /** Saves what the phone shows as a picture under build/shots. */
  async shot(name: string): Promise<void> {
    mkdirSync('build/shots', { recursive: true })
    await this.page.locator('iframe[title=module]').screenshot({ path: `build/shots/${name}.png` })
  }

  /** How many objects of a class the module still holds, after the browser has cleared away the others. */
  async alive(name: string): Promise<number> {
    const session = await this.page.context().newCDPSession(this.page)
    const contexts: { id: number; origin: string }[] = []
    session.on('Runtime.executionContextCreated', ({ context }) => contexts.push(context))
    await session.send('Runtime.enable')
    const address = await this.page.locator('iframe[title=module]').getAttribute('src')
    const { origin } = new URL(address ?? '')
    const module = contexts.find(context => context.origin === origin)
    const { result } = await session.send('Runtime.evaluate', {
      expression: `${name}.prototype`,
      ...(module ? { contextId: module.id } : {}),
    })
    await session.send('HeapProfiler.collectGarbage')
    const { objects } = await session.send('Runtime.queryObjects', {
      prototypeObjectId: result.objectId ?? '',
    })
    const { result: length } = await session.send('Runtime.callFunctionOn', {
      functionDeclaration: 'function () { return this.length }',
      objectId: objects.objectId ?? '',
      returnByValue: true,
    })
    await session.detach()
    return length.value
  }

  /** Ends the app from one moment to the next, without a word to it, and opens it again. The phone keeps its store. */
  async kill(): Promise<Phone> {
    const context = this.page.context()
    const session = await context.newCDPSession(this.page)
    const gone = this.page.waitForEvent('crash')
    // Whoever has crashed does not answer.
    session.send('Page.crash').catch(() => {})
    await gone
    const address = this.page.url()
    await this.page.close()
    const phone = new Phone(await context.newPage())
    await phone.page.goto(address)
    return phone
  }

  /** What the back end holds of this phone's answers, by what they answer. */
  async answers(): Promise<Record<string, unknown>> {
    return Object(await this.page.evaluate(() => window.standin.steerBackend('answers')))
  }

  async close(): Promise<void> {
    await this.page.context().close()
  }
}
