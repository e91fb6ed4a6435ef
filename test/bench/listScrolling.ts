import { fileURLToPath } from 'node:url'
import type { Browser, CDPSession, Page } from 'playwright-core'
import { sendFile } from '../../standin/sendFile.ts'
import { type Figure, median } from './Measure.ts'
import { servePage } from './servePage.ts'
import { keepSlow, slowPage } from './slowPage.ts'

const handout = fileURLToPath(new URL('../../standin/backend/media/handout-sentences.pdf', import.meta.url))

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

interface TraceEvent {
  name: string
  /** The time that the page's thread has had of the processor, in microseconds. Not there for what has not ended. */
  tts?: number
}

/**
 * How long the page works on each of its frames while something happens, in milliseconds. By the clock, a frame lasts
 * one or two ticks of the screen and nothing between, and longer whenever another program has the processor.
 */
async function workOnFrames(browser: Browser, page: Page, happens: () => Promise<void>): Promise<number[]> {
  await browser.startTracing(page, { categories: ['devtools.timeline'] })
  const frames = await page.evaluateHandle(() => window.drawFrames())
  await happens()
  await frames.evaluate(stop => stop())
  const trace: { traceEvents: TraceEvent[] } = JSON.parse(String(await browser.stopTracing()))
  const times = trace.traceEvents
    .flatMap(({ name, tts }) => (name === 'FireAnimationFrame' && tts !== undefined ? tts / 1000 : []))
    .sort((one, other) => one - other)
  return times.slice(1).map((time, index) => time - (times[index] ?? time))
}

/** The longest frame while a finger throws what the page shows, down and back up. It begins once the selector fits. */
async function longestFrame(browser: Browser, address: string, selector: string): Promise<number> {
  const page = await slowPage(browser)
  await page.goto(address)
  await page.locator(selector).first().waitFor()
  const session = await page.context().newCDPSession(page)
  const longest: number[] = []
  for (let count = 0; count < throws; count++) {
    await keepSlow(page)
    const [from, to] = count < throws / 2 ? [700, 100] : [100, 700]
    longest.push(Math.max(...(await workOnFrames(browser, page, () => throwList(session, from, to)))))
  }
  await page.context().close()
  return median(longest)
}

/** Long lists, and a long handout. */
export async function listScrolling(browser: Browser): Promise<Figure[]> {
  const list = await servePage('list.tsx')
  const pages = await servePage('handout.tsx', (request, response) => sendFile(request, response, handout))
  const figures: Figure[] = []
  for (const [name, { port, path }, hash, selector, aim] of [
    ['1,000 rows scroll', list, '', '[data-row]', 32],
    ['1,000 papers scroll', list, '#papers', '[data-row]', 32],
    ['a handout of 200 pages scrolls', pages, '', 'img', 50],
  ] as const) {
    const value = await longestFrame(browser, `http://localhost:${port}${path}${hash}`, selector)
    figures.push({ name: `Longest work on a frame while ${name}`, value, unit: 'ms', aim })
  }
  list.close()
  pages.close()
  return figures
}
