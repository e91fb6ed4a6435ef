import type { Browser } from 'playwright-core'
import { type Figure, median } from './Measure.ts'
import { measureTap } from './measureTap.ts'
import { servePage } from './servePage.ts'
import { slowPage } from './slowPage.ts'

const rounds = 8
/** Buttons leave out a second tap that comes sooner, in milliseconds. */
const betweenTaps = 1100

/** How long a pupil waits for the result of a tap in a text of a hundred sentences. */
export async function textTaps(browser: Browser): Promise<Figure[]> {
  const served = await servePage('text.tsx')
  const times: Record<string, number[]> = { sentence: [], play: [], record: [], recording: [], stop: [] }
  for (let round = 0; round < rounds; round++) {
    const page = await slowPage(browser)
    await page.goto(`http://localhost:${served.port}${served.path}`)
    const session = await page.context().newCDPSession(page)
    const button = (name: string | RegExp) => page.getByRole('button', { name })
    const tap = async (kind: string, name: string | RegExp, selector: string) => {
      times[kind]?.push(await measureTap(page, session, button(name), selector))
      await page.waitForTimeout(betweenTaps)
    }
    await button('点击录音').waitFor()
    await page.locator(':not([inert]) > div > article').first().waitFor()
    await tap('sentence', '第2/100句', 'article:nth-child(2)[aria-current=true]')
    await tap('play', '播放原音', '[aria-label=播放原音][aria-pressed=true]')
    await tap('play', '播放原音', '[aria-label=播放原音][aria-pressed=false]')
    // The button answers at once; until it records, the host is asked twice.
    if (round % 2 === 0) await tap('record', '点击录音', 'article [aria-label=点击录音][aria-busy=true]')
    else await tap('recording', '点击录音', 'article button[class*=recording]')
    await tap('stop', /正在录音/, 'article [role=status]')
    await page.context().close()
  }
  served.close()
  const results = {
    sentence: 'a sentence to its result',
    play: 'play to its result',
    record: 'record to its result',
    recording: 'record until it records',
    stop: 'stop to its result',
  }
  return Object.entries(results).map(([kind, result]) => ({
    name: `In a text of 100 sentences, from a tap on ${result}`,
    value: median(times[kind] ?? []),
    unit: 'ms',
    ...(kind === 'recording' ? {} : { aim: 100 }),
  }))
}
