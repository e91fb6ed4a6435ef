import type { Browser, CDPSession } from 'playwright-core'
import { type Figure, median } from './Measure.ts'
import { servePage } from './servePage.ts'
import { keepSlow, slowPage } from './slowPage.ts'

/** Questions that are open when the measuring begins, as their pages stay. */
const visited = 40
/** How long a finger rests on a button, in milliseconds. */
const fingerDown = 80

async function swipeOn(session: CDPSession) {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x: number) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: type === 'touchEnd' ? [] : [{ x, y: 700 }],
    })
  await touch('touchStart', 340)
  for (const x of [280, 200, 120, 40]) await touch('touchMove', x)
  await touch('touchEnd', 40)
}

/** How long a pupil waits for an answer to show in a long paper, by a tap and by a letter. */
export async function paperAnswer(browser: Browser): Promise<Figure[]> {
  const served = await servePage('paper.tsx')
  const page = await slowPage(browser)
  await page.goto(`http://localhost:${served.port}${served.path}`)
  const session = await page.context().newCDPSession(page)
  const taps: number[] = []
  const letters: number[] = []
  const watch = (...events: [string, string]) =>
    page.evaluateHandle(names => ({ shown: window.watchFrame(...names) }), events)
  for (let index = 0; index < visited + 10; index++) {
    await page.getByText(`${index + 1}/100`, { exact: true }).waitFor()
    await page.waitForTimeout(300)
    if (index >= visited) await keepSlow(page)
    if (index % 2 === 0) {
      const option = page.getByRole('button', { name: /早餐/ }).and(page.locator(':visible'))
      const box = await option.boundingBox()
      const point = { x: (box?.x ?? 0) + 60, y: (box?.y ?? 0) + 15 }
      const time = await watch('pointerup', 'click')
      await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [point] })
      await page.waitForTimeout(fingerDown)
      await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
      if (index >= visited) taps.push(await time.evaluate(({ shown }) => shown))
    } else {
      await page.locator('input:visible').click()
      for (const letter of 'libr') {
        const time = await watch('keydown', 'input')
        await page.keyboard.press(letter)
        if (index >= visited) letters.push(await time.evaluate(({ shown }) => shown))
      }
    }
    await swipeOn(session)
  }
  await page.context().close()
  served.close()
  return [
    {
      name: 'From a tap on an option to its mark, in a paper with 100 questions',
      value: median(taps),
      unit: 'ms',
      aim: 50,
    },
    { name: 'From a key to its letter in the same paper', value: median(letters), unit: 'ms', aim: 50 },
    { name: 'The longest of them', value: Math.max(...taps, ...letters), unit: 'ms' },
  ]
}
