import { mkdirSync, writeFileSync } from 'node:fs'
import { inject } from 'vitest'
import { logIn, pupils } from '../../standin/backend/pupils.ts'

export const patience = 30_000

/** Repeats until there is an answer. A page on its way, or one that has just gone, may fail until then. */
export async function until<T>(what: string, look: () => Promise<T | null>): Promise<T> {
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

/** Where a finger meets the button of the current screen with the text or label. Null while something covers it. */
function placeOf(text: string): [x: number, y: number] | null {
  const buttons = document.querySelectorAll<HTMLElement>(
    ':root:not([data-held]) :not([data-moving]) > [data-route]:not([inert]) button:enabled',
  )
  const named = [...buttons].flatMap(button => {
    const { left, right } = button.getBoundingClientRect()
    // What a pager keeps beside its page has the same texts.
    const isOnPage = right > left && left >= 0 && right <= innerWidth
    const label = button.ariaLabel ?? button.textContent ?? ''
    return isOnPage && label.includes(text) ? [{ button, label }] : []
  })
  const found = named.find(({ label }) => label === text) ?? named[0]
  if (!found) return null
  found.button.scrollIntoView({ block: 'nearest' })
  const { left, right, top, bottom } = found.button.getBoundingClientRect()
  const [x, y] = [(left + right) / 2, (Math.max(top, 0) + Math.min(bottom, innerHeight)) / 2]
  return found.button.contains(document.elementFromPoint(x, y)) ? [x, y] : null
}

/** For `inHost`: what the module has given with each call of a method. */
export const callsOf = (name: string) =>
  window.standin.bridge.calls.filter(({ method }) => method === name).map(({ args }) => args)

/** A phone with the running module in a browser that Playwright's locators do not know: functions in its pages do. */
export abstract class ScriptedPhone {
  /** Runs the function in the host's page. */
  abstract inHost<T, A>(run: (argument: A) => T, argument?: A): Promise<Awaited<T>>
  protected abstract inModule<T, A>(run: (argument: A) => T, argument?: A): Promise<Awaited<T>>
  protected abstract goTo(address: string): Promise<unknown>
  /** Taps on a place of the host's page, whatever lies there. */
  protected abstract touch(x: number, y: number): Promise<unknown>
  /** Presses the keys, which go to whatever has the focus. */
  abstract type(text: string): Promise<void>
  protected abstract picture(): Promise<Buffer>
  abstract close(): Promise<void>

  /** Starts the module with a pupil, or a sample of test/gallery in its place. */
  protected async startModule(system: 'android' | 'ios', sample?: string): Promise<void> {
    const { host } = inject('standins')
    const page = sample ? `?page=${encodeURIComponent(`test/gallery/index.html?sample=${sample}`)}` : ''
    // A page of the same origin, from which the host's store can be filled before the host runs.
    await this.goTo(`${host}/files/none`)
    const store = { system, 'velmo:UserData_Student_VelMo': JSON.stringify(logIn(pupils.junior)) }
    await this.inHost(items => Object.assign(localStorage, items), store)
    await this.goTo(`${host}/${page}`)
  }

  /** Taps a button of the current screen by its text or label, as soon as it is there and rests. */
  async tap(name: string): Promise<void> {
    let last = ''
    const [x, y] = await until(`A tap on ${name}`, async () => {
      const place = await this.inModule(placeOf, name)
      const rests = String(place) === last
      last = String(place)
      return rests ? place : null
    })
    const frame = await this.inHost(() =>
      document.querySelector('iframe[title=module]')?.getBoundingClientRect().toJSON(),
    )
    await this.touch(frame.left + x, frame.top + y)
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

  /** Saves what the browser shows as a picture under build/shots. */
  async shot(name: string): Promise<void> {
    mkdirSync('build/shots', { recursive: true })
    writeFileSync(`build/shots/${name}.png`, await this.picture())
  }
}
