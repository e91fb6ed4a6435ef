import type { CDPSession, Locator, Page } from 'playwright-core'
import { keepSlow } from './slowPage.ts'

/** How long a finger rests on a button, in milliseconds. */
const fingerDown = 80

/** Taps, and gives the time until the page shows something that fits the selector. */
export async function measureTap(
  page: Page,
  session: CDPSession,
  target: Locator,
  selector: string,
): Promise<number> {
  await keepSlow(page)
  const time = await page.evaluateHandle(sought => ({ shown: window.watchTap(sought) }), selector)
  const { x = 0, y = 0, width = 0, height = 0 } = (await target.boundingBox()) ?? {}
  const point = { x: x + Math.min(width / 2, 60), y: y + Math.min(height / 2, 20) }
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [point] })
  await page.waitForTimeout(fingerDown)
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  return time.evaluate(({ shown }) => shown)
}
