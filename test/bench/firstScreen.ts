import type { Browser, Page } from 'playwright-core'
import { Backend } from '../../standin/backend/Backend.ts'
import { basicInfo } from '../../standin/backend/basicInfo.ts'
import { logIn, pupils } from '../../standin/backend/pupils.ts'
import { addRoutes } from '../../standin/backend/routes/index.ts'
import { type Figure, median } from './Measure.ts'
import { playHost } from './playHost.ts'
import { serveModule, servePage } from './servePage.ts'
import { slowPage } from './slowPage.ts'

const runs = 25

interface Start {
  time: number
  bytes: number
}

/** Runs in the page: when something that fits the selector was painted, and what had been loaded until then. */
const watchContent = (selector: string) => {
  const found = new Promise<void>(resolve => {
    new MutationObserver(() => {
      if (document.querySelector(selector)) resolve()
    }).observe(document, { childList: true, subtree: true })
  })
  window.firstContent = found
    .then(() => new Promise(requestAnimationFrame))
    .then(() => new Promise(resolve => setTimeout(resolve)))
    .then(() => {
      const time = performance.now()
      // Without the replies of the back end, which the stand-in does not compress.
      const loaded = [
        ...performance.getEntriesByType('navigation'),
        ...performance.getEntriesByType('resource'),
      ].filter(
        entry =>
          entry instanceof PerformanceResourceTiming &&
          entry.initiatorType !== 'fetch' &&
          entry.responseEnd <= time,
      )
      const bytes = loaded.map(entry => Number(entry.toJSON().encodedBodySize))
      return { time, bytes: bytes.reduce((sum, each) => sum + each, 0) }
    })
}

declare global {
  interface Window {
    firstContent: Promise<Start>
  }
}

/** Asks through the browser itself: what Playwright puts into a page to ask would take its time from the start. */
async function start(page: Page, address: string): Promise<Start> {
  const session = await page.context().newCDPSession(page)
  await page.goto(address, { waitUntil: 'commit' })
  const question = { expression: 'window.firstContent', awaitPromise: true, returnByValue: true }
  const { result } = await session.send('Runtime.evaluate', question)
  await session.detach()
  return result.value
}

/** How long a pupil waits for the content of the home tab, beside a page that holds React and nothing else. */
export async function firstScreen(browser: Browser): Promise<Figure[]> {
  const backend = new Backend('')
  addRoutes(backend)
  const module = await serveModule(backend.listener)
  const empty = await servePage('empty.tsx', undefined, { plain: true })
  const [home, blank] = [await slowPage(browser), await slowPage(browser)]
  // What compiles this file marks functions with their names, also those that go to the page.
  await home.addInitScript('window.__name = value => value')
  await playHost(home, `http://localhost:${module.port}`, {
    UserData_Student_VelMo: logIn(pupils.junior),
    loadPublicData: { host: 'app.velmo.example', requestPublicHeaders: { udid: 'bench' } },
    basicInfo: basicInfo(`http://localhost:${module.port}`),
  })
  // The titles of the sections and of their cards.
  await home.addInitScript(watchContent, 'h2')
  await blank.addInitScript(watchContent, '[role=progressbar]')
  const turns: { module: Start; empty: Start }[] = []
  // In turns, so that whatever else this machine does slows both alike; the first turn only warms up. Two
  // names of this machine are two sites, so that every start has a process of its own.
  for (let turn = 0; turn <= runs; turn++) {
    turns.push({
      module: await start(home, `http://localhost:${module.port}${module.path}`),
      empty: await start(blank, `http://127.0.0.1:${empty.port}${empty.path}`),
    })
  }
  turns.shift()
  await home.context().close()
  await blank.context().close()
  module.close()
  empty.close()

  const middle = (figure: (turn: (typeof turns)[number]) => number) => median(turns.map(figure))
  return [
    { name: 'First content of the home tab', value: middle(turn => turn.module.time), unit: 'ms' },
    { name: 'Empty React page', value: middle(turn => turn.empty.time), unit: 'ms' },
    {
      name: 'First content against the empty page',
      value: middle(turn => turn.module.time / turn.empty.time),
      unit: 'times',
      aim: 3,
    },
    {
      name: 'Loaded before the first content, compressed',
      value: middle(turn => turn.module.bytes) / 1000,
      unit: 'kB',
      aim: 150,
    },
  ]
}
