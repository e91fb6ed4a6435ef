import type { Browser } from 'playwright-core'
import { type Figure, median } from './Measure.ts'
import { servePage } from './servePage.ts'
import { slowPage } from './slowPage.ts'

const throws = 12

/** The longest frame while a finger throws a list of 1,000 rows, down and back up. */
export async function listScrolling(browser: Browser): Promise<Figure[]> {
  const served = await servePage('test/bench/list/index.html')
  const page = await slowPage(browser)
  await page.goto(`http://localhost:${served.port}${served.path}`)
  await page.locator('[data-row]').first().waitFor()
  const session = await page.context().newCDPSession(page)
  const longest: number[] = []
  for (let count = 0; count < throws; count++) {
    const frames = await page.evaluateHandle(() => window.watchFrames())
    await session.send('Input.synthesizeScrollGesture', {
      x: 180,
      y: 400,
      yDistance: count < throws / 2 ? -6000 : 6000,
      speed: 4000,
      gestureSourceType: 'touch',
    })
    longest.push(Math.max(...(await frames.evaluate(stop => stop()))))
  }
  await page.context().close()
  served.close()
  return [{ name: 'Longest frame while 1,000 rows scroll', value: median(longest), unit: 'ms', aim: 32 }]
}
