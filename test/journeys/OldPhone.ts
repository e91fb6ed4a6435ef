import type { Page } from 'playwright-core'
import { oldChromium } from '../../scripts/chromium.ts'
import { startBrowser } from './Phone.ts'
import { ScriptedPhone } from './ScriptedPhone.ts'

/** An Android phone of 2020 with the running module in it. */
export class OldPhone extends ScriptedPhone {
  private constructor(private readonly page: Page) {
    super()
    // Tells what the browser lacks when a screen does not come.
    page.on('pageerror', error => console.error(error))
  }

  static async open(): Promise<OldPhone> {
    const browser = await startBrowser(oldChromium)
    const phone = new OldPhone(
      await browser.newPage({ viewport: { width: 1100, height: 1000 }, hasTouch: true }),
    )
    await phone.startModule('android')
    return phone
  }

  /** Lets none of the files through until what it answers is called. */
  async holdBack(files: string): Promise<() => Promise<void>> {
    await this.page.route(files, request => request.abort())
    return () => this.page.unroute(files)
  }

  inHost<T, A>(run: (argument: A) => T, argument?: A): Promise<Awaited<T>> {
    return this.page.evaluate(run as never, argument)
  }

  type(text: string): Promise<void> {
    return this.page.keyboard.type(text)
  }

  async close(): Promise<void> {
    await this.page.context().browser()?.close()
  }

  protected async inModule<T, A>(run: (argument: A) => T, argument?: A): Promise<Awaited<T>> {
    const frame = await (await this.page.$('iframe[title=module]'))?.contentFrame()
    if (!frame) throw new Error('The module is not there yet')
    return (await frame.evaluate(run as never, argument)) as Awaited<T>
  }

  protected goTo(address: string): Promise<unknown> {
    return this.page.goto(address)
  }

  protected touch(x: number, y: number): Promise<void> {
    return this.page.touchscreen.tap(x, y)
  }

  protected picture(): Promise<Buffer> {
    return this.page.screenshot()
  }
}
