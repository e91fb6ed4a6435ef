import type { Browser } from 'playwright-core'
import { type Figure, median } from './Measure.ts'
import { servePage } from './servePage.ts'
import { slowPage } from './slowPage.ts'

const answers = 15
/** How long a finger rests on a button, in milliseconds. */
const fingerDown = 80

/** How long a pupil waits for the result of a choice. */
export async function quizAnswer(browser: Browser): Promise<Figure[]> {
  const served = await servePage('test/bench/quiz/index.html')
  const page = await slowPage(browser)
  await page.goto(`http://localhost:${served.port}${served.path}`)
  const session = await page.context().newCDPSession(page)
  const times: number[] = []
  for (let count = 0; count < answers; count++) {
    await page.getByRole('heading', { name: `library ${count}`, exact: true }).waitFor()
    const time = await page.evaluateHandle(() => ({ shown: window.watchAnswer() }))
    const box = await page.getByRole('button', { name: 'n. 图书馆；藏书', exact: true }).boundingBox()
    const point = { x: (box?.x ?? 0) + 60, y: (box?.y ?? 0) + 20 }
    await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [point] })
    await page.waitForTimeout(fingerDown)
    await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    times.push(await time.evaluate(({ shown }) => shown))
  }
  await page.context().close()
  served.close()
  return [
    { name: 'From a choice to its result', value: median(times), unit: 'ms', aim: 100 },
    { name: 'The longest of them', value: Math.max(...times), unit: 'ms' },
  ]
}
