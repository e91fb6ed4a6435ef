import type { Browser, CDPSession } from 'playwright-core'
import { type Figure, median } from './Measure.ts'
import { servePage } from './servePage.ts'
import { slowPage } from './slowPage.ts'

const throws = 12
/** Milliseconds from one stroke to the next. */
const rolling = 700

/** A quick stroke of the finger, after which the list rolls on by itself. */
async function throwList(session: CDPSession, from: number, to: number) {
  const steps = 8
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 180, y }] })
  await touch('touchStart', from)
  for (let step = 1; step <= steps; step++) await touch('touchMove', from + ((to - from) * step) / steps)
  await touch('touchEnd')
  await new Promise(resolve => setTimeout(resolve, rolling))
}

async function longestFrame(browser: Browser, address: string): Promise<number> {
  const page = await slowPage(browser)
  await page.goto(address)
  await page.locator('[data-row]').first().waitFor()
  const session = await page.context().newCDPSession(page)
  const longest: number[] = []
  for (let count = 0; count < throws; count++) {
    const frames = await page.evaluateHandle(() => window.watchFrames())
    if (count < throws / 2) await throwList(session, 700, 100)
    else await throwList(session, 100, 700)
    longest.push(Math.max(...(await frames.evaluate(stop => stop()))))
  }
  await page.context().close()
  return median(longest)
}

/** The longest frame while a finger throws a list of 1,000 rows, down and back up. */
export async function listScrolling(browser: Browser): Promise<Figure[]> {
  const served = await servePage('test/bench/list/index.html')
  const address = `http://localhost:${served.port}${served.path}`
  const figures: Figure[] = []
  for (const [rows, hash] of [
    ['rows', ''],
    ['papers', '#papers'],
  ]) {
    const value = await longestFrame(browser, address + hash)
    figures.push({ name: `Longest frame while 1,000 ${rows} scroll`, value, unit: 'ms', aim: 32 })
  }
  served.close()
  return figures
}
