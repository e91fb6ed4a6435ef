import type { Browser, CDPSession, Page } from 'playwright-core'
import { median } from './Measure.ts'

/** What a cheap phone takes for the fixed piece of work, in milliseconds. */
const phoneTime = 7

/** A fixed piece of work, done several times in a page: the times that it takes. */
const work = `(() => {
  const words = Array.from({ length: 10_000 }, (_, index) => 'word ' + (index * 7919) % 10_000)
  return Array.from({ length: 5 }, () => {
    const start = performance.now()
    words.toSorted()
    return performance.now() - start
  })
})()`

const sessions = new WeakMap<Page, CDPSession>()

interface Pace {
  /** By how much the page has to be slower than this machine. Below 1 it would have to be faster. */
  factor: number
  /** Nothing else has held up the fixed piece of work. */
  isEven: boolean
}

/** What all measurements have found. */
export const paces: Pace[] = []

/**
 * Gives the page the processor of a cheap phone, whatever this machine is, and to others that are compared with it the
 * same. Called before each single measurement: on a machine that others share, the speed changes from one second to the
 * next.
 */
export async function keepSlow(page: Page, ...others: Page[]): Promise<void> {
  const slowDown = async (slowed: Page, rate: number) => {
    const session = sessions.get(slowed)
    if (!session) throw new Error('This page was not opened by slowPage')
    await session.send('Emulation.setCPUThrottlingRate', { rate })
    return session
  }
  const session = await slowDown(page, 1)
  const { result } = await session.send('Runtime.evaluate', { expression: work, returnByValue: true })
  const usual = median(result.value)
  const factor = phoneTime / usual
  paces.push({ factor, isEven: Math.max(...result.value) < 1.5 * usual })
  for (const slowed of [page, ...others]) await slowDown(slowed, Math.max(1, factor))
}

/** A page that keeps nothing it loads, on the processor of a cheap phone. */
export async function slowPage(browser: Browser): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, hasTouch: true })
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  sessions.set(page, session)
  await session.send('Network.setCacheDisabled', { cacheDisabled: true })
  await keepSlow(page)
  return page
}
