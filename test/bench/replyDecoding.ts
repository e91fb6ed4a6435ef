import type { Browser } from 'playwright-core'
import { type Figure, median } from './Measure.ts'
import { servePage } from './servePage.ts'
import { keepSlow, slowPage } from './slowPage.ts'

const runs = 9

/** For how long a reply of 1 MB keeps the screen from moving. */
export async function replyDecoding(browser: Browser): Promise<Figure[]> {
  const served = await servePage('reply.ts')
  const page = await slowPage(browser)
  await page.goto(`http://localhost:${served.port}${served.path}`)
  await page.evaluate(() => window.longestBlock('/small'))
  const blocks: number[] = []
  for (let run = 0; run < runs; run++) {
    await keepSlow(page)
    blocks.push(await page.evaluate(() => window.longestBlock('/large')))
  }
  await page.context().close()
  served.close()
  return [{ name: 'Longest block by a reply of 1 MB', value: median(blocks), unit: 'ms', aim: 50 }]
}
