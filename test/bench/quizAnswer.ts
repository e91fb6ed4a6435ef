import type { Browser } from 'playwright-core'
import { type Figure, median } from './Measure.ts'
import { measureTap } from './measureTap.ts'
import { servePage } from './servePage.ts'
import { slowPage } from './slowPage.ts'

const answers = 15
/** A word that has just come leaves out the taps meant for the one before, in milliseconds. */
const untilTaps = 600

/** How long a pupil waits for the result of a choice. */
export async function quizAnswer(browser: Browser): Promise<Figure[]> {
  const served = await servePage('quiz.tsx')
  const page = await slowPage(browser)
  await page.goto(`http://localhost:${served.port}${served.path}`)
  const session = await page.context().newCDPSession(page)
  const times: number[] = []
  for (let count = 0; count < answers; count++) {
    await page.getByRole('heading', { name: `library ${count}`, exact: true }).waitFor()
    await page.waitForTimeout(untilTaps)
    const option = page.getByRole('button', { name: 'n. 图书馆；藏书', exact: true })
    times.push(await measureTap(page, session, option, 'img[alt=正确]'))
  }
  await page.context().close()
  served.close()
  return [
    { name: 'From a choice to its result', value: median(times), unit: 'ms', aim: 100 },
    { name: 'The longest of them', value: Math.max(...times), unit: 'ms' },
  ]
}
