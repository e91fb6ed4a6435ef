import { gzipSync } from 'node:zlib'
import type { Browser, Page } from 'playwright-core'
import { Backend } from '../../standin/backend/Backend.ts'
import { basicInfo } from '../../standin/backend/basicInfo.ts'
import { logIn, pupils } from '../../standin/backend/pupils.ts'
import { addRoutes } from '../../standin/backend/routes/index.ts'
import { type Figure, median } from './Measure.ts'
import { playHost } from './playHost.ts'
import { readyPage } from './readyPage.ts'
import { serveModule } from './servePage.ts'
import { keepSlow, slowPage } from './slowPage.ts'

const runs = 25
const readyPath = '/ready.html'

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

/** The titles of the sections and of their cards. */
const content = 'h2'

/** How long a pupil waits for the content of the home tab, beside a page that has it ready-made. */
export async function firstScreen(browser: Browser): Promise<Figure[]> {
  const backend = new Backend('')
  addRoutes(backend)
  let ready = ''
  const module = await serveModule((request, response) => {
    if (request.url !== readyPath) return backend.listener(request, response)
    response.writeHead(200, { 'content-type': 'text/html', 'content-encoding': 'gzip' }).end(gzipSync(ready))
  })
  // Two names of this machine are two sites, so that every start has a process of its own.
  const origins = [`http://localhost:${module.port}`, `http://127.0.0.1:${module.port}`] as const
  const open = async () => {
    const page = await slowPage(browser)
    // What compiles this file marks functions with their names, also those that go to the page.
    await page.addInitScript('window.__name = value => value')
    await playHost(page, origins[0], {
      UserData_Student_VelMo: logIn(pupils.junior),
      loadPublicData: { host: 'app.velmo.example', requestPublicHeaders: { udid: 'bench' } },
      basicInfo: basicInfo(origins[0]),
    })
    return page
  }
  const model = await open()
  ready = await readyPage(model, origins[0] + module.path, content)
  await model.goto('about:blank')

  const [home, other] = [await open(), await open()]
  for (const page of [home, other]) await page.addInitScript(watchContent, content)
  const turns: { module: Start; ready: Start }[] = []
  // In turns, so that whatever else this machine does slows both alike; the first turn only warms up.
  for (let turn = 0; turn <= runs; turn++) {
    // The work that this takes would make one of the two quicker.
    await keepSlow(model, home, other)
    turns.push({
      module: await start(home, origins[0] + module.path),
      ready: await start(other, origins[1] + readyPath),
    })
  }
  turns.shift()
  for (const page of [model, home, other]) await page.context().close()
  module.close()

  const middle = (figure: (turn: (typeof turns)[number]) => number) => median(turns.map(figure))
  return [
    { name: 'First content of the home tab', value: middle(turn => turn.module.time), unit: 'ms' },
    {
      name: 'The same content, ready-made after the same requests',
      value: middle(turn => turn.ready.time),
      unit: 'ms',
    },
    {
      name: 'First content against the ready-made one',
      value: middle(turn => turn.module.time / turn.ready.time),
      unit: 'times',
      aim: 2,
    },
    {
      name: 'Loaded before the first content, compressed',
      value: middle(turn => turn.module.bytes) / 1000,
      unit: 'kB',
      aim: 100,
    },
  ]
}
