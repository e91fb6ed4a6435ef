import type { Browser, Page } from 'playwright-core'
import { type Figure, median } from './Measure.ts'
import { servePage } from './servePage.ts'
import { slowPage } from './slowPage.ts'

const runs = 25

interface Start {
  time: number
  bytes: number
}

/** Runs in the page: when the first screen was painted, and what had been loaded until then. */
const watchFirstScreen = () => {
  const found = new Promise<void>(resolve => {
    new MutationObserver(() => {
      if (document.querySelector('[role=progressbar]')) resolve()
    }).observe(document, { childList: true, subtree: true })
  })
  window.firstScreen = found
    .then(() => new Promise(requestAnimationFrame))
    .then(() => new Promise(resolve => setTimeout(resolve)))
    .then(() => {
      const time = performance.now()
      const loaded = [
        ...performance.getEntriesByType('navigation'),
        ...performance.getEntriesByType('resource'),
      ].filter(entry => entry instanceof PerformanceResourceTiming && entry.responseEnd <= time)
      const bytes = loaded.map(entry => Number(entry.toJSON().encodedBodySize))
      return { time, bytes: bytes.reduce((sum, each) => sum + each, 0) }
    })
}

declare global {
  interface Window {
    firstScreen: Promise<Start>
  }
}

async function start(page: Page, address: string): Promise<Start> {
  await page.goto(address)
  return page.evaluate(() => window.firstScreen)
}

/** How long the module takes to its first screen, beside a page that holds React and nothing else. */
export async function firstScreen(browser: Browser): Promise<Figure[]> {
  const module = await servePage('index.html')
  const empty = await servePage('test/bench/empty/index.html')
  const page = await slowPage(browser)
  await page.addInitScript(watchFirstScreen)
  const turns: { module: Start; empty: Start }[] = []
  // In turns, so that whatever else this machine does slows both alike; the first turn only warms up. Two
  // names of this machine are two sites, so that every start has a process of its own.
  for (let turn = 0; turn <= runs; turn++) {
    turns.push({
      module: await start(page, `http://localhost:${module.port}${module.path}`),
      empty: await start(page, `http://127.0.0.1:${empty.port}${empty.path}`),
    })
  }
  turns.shift()
  await page.context().close()
  module.close()
  empty.close()

  const middle = (figure: (turn: (typeof turns)[number]) => number) => median(turns.map(figure))
  return [
    { name: 'First screen', value: middle(turn => turn.module.time), unit: 'ms' },
    { name: 'Empty React page', value: middle(turn => turn.empty.time), unit: 'ms' },
    {
      name: 'First screen against the empty page',
      value: middle(turn => turn.module.time / turn.empty.time),
      unit: 'times',
      aim: 1.25,
    },
    {
      name: 'Loaded before the first screen, compressed',
      value: middle(turn => turn.module.bytes) / 1000,
      unit: 'kB',
      aim: 110,
    },
  ]
}
