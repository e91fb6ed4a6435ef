import type { CDPSession, Locator } from 'playwright-core'
import type { Phone } from './Phone.ts'

type Place = readonly [x: number, y: number]

interface Finger {
  id: number
  x: number
  y: number
}

/** Several fingers on a phone at once. Places are those of the module, in its pixels. */
export class Hands {
  private readonly fingers = new Map<number, Finger>()

  private constructor(
    private readonly session: CDPSession,
    private readonly frame: { x: number; y: number },
  ) {}

  static async on({ page }: Phone): Promise<Hands> {
    const frame = await page.locator('iframe[title=module]').boundingBox()
    return new Hands(await page.context().newCDPSession(page), frame ?? { x: 0, y: 0 })
  }

  private async placeOf(to: Place | Locator) {
    if (!('boundingBox' in to)) return { x: this.frame.x + to[0], y: this.frame.y + to[1] }
    const { x = 0, y = 0, width = 0, height = 0 } = (await to.boundingBox()) ?? {}
    return { x: x + width / 2, y: y + height / 2 }
  }

  private async put(type: 'touchStart' | 'touchMove', id: number, to: Place | Locator) {
    this.fingers.set(id, { id, ...(await this.placeOf(to)) })
    await this.session.send('Input.dispatchTouchEvent', { type, touchPoints: [...this.fingers.values()] })
  }

  down(id: number, at: Place | Locator): Promise<void> {
    return this.put('touchStart', id, at)
  }

  async move(id: number, ...way: Place[]): Promise<void> {
    for (const place of way) await this.put('touchMove', id, place)
  }

  async up(id: number): Promise<void> {
    const finger = this.fingers.get(id)
    this.fingers.delete(id)
    const touchPoints = finger ? [finger] : []
    await this.session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints })
  }

  /** Rests for some milliseconds. */
  async tap(id: number, on: Place | Locator, rest = 80): Promise<void> {
    await this.down(id, on)
    await new Promise(resolve => setTimeout(resolve, rest))
    await this.up(id)
  }
}
