import type { Browser } from 'playwright-core'
import { type Figure, median } from './Measure.ts'
import { servePage } from './servePage.ts'
import { keepSlow, slowPage } from './slowPage.ts'

const runs = 9

/** How long a scored text takes to appear, and whether a text ten times as long takes more than its share. */
export async function markedText(browser: Browser): Promise<Figure[]> {
  const served = await servePage('markup.tsx')
  const page = await slowPage(browser)
  await page.goto(`http://localhost:${served.port}${served.path}`)
  const draw = async (words: number) => {
    const times: number[] = []
    for (let run = 0; run < runs; run++) {
      await keepSlow(page)
      times.push(await page.evaluate(count => window.drawText(count), words))
    }
    return median(times)
  }
  await draw(300)
  const [short, long] = [await draw(300), await draw(3000)]
  await page.context().close()
  served.close()
  return [
    { name: 'Scored text of 300 words', value: short, unit: 'ms', aim: 50 },
    { name: 'Scored text of 3000 words, per 300', value: long / 10, unit: 'ms' },
  ]
}
