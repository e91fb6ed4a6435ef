import { appendFileSync, copyFileSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Browser, Page } from 'playwright-core'
import type { Figure } from './Measure.ts'
import { servePage } from './servePage.ts'

const megabyte = 1024 * 1024
const size = 200 * megabyte
/** The screen or sheet that takes taps. */
const top = ':root:not([data-held]) :not([data-moving]) > [data-route]:not([inert])'

/** A video that is mostly a part which no player reads. */
function makeVideo(folder: string): string {
  const file = join(folder, 'large.mp4')
  copyFileSync('standin/backend/media/clip-park.mp4', file)
  const free = Buffer.alloc(size)
  free.writeUInt32BE(size)
  free.write('free', 4)
  appendFileSync(file, free)
  return file
}

/** Calls the action, and gives the most memory that the page has taken meanwhile, in MB. */
async function mostMemory(page: Page, action: () => Promise<void>): Promise<number> {
  const session = await page.context().newCDPSession(page)
  let most = 0
  const look = async () => {
    const usage = await session.send('Runtime.getHeapUsage')
    // Texts and objects, what belongs to the document, and bytes.
    const { usedSize, embedderHeapUsedSize = 0, backingStorageSize = 0 } = usage
    most = Math.max(most, (usedSize + embedderHeapUsedSize + backingStorageSize) / megabyte)
  }
  const timer = setInterval(() => void look().catch(() => {}), 50)
  await action()
  clearInterval(timer)
  return most
}

/** How much memory a feedback with a video of 200 MB takes. */
export async function feedbackMemory(browser: Browser): Promise<Figure[]> {
  const served = await servePage('feedback.tsx')
  const folder = mkdtempSync(join(tmpdir(), 'velmo-bench-'))
  const video = makeVideo(folder)
  const measure = async (script: string) => {
    const page = await browser.newPage({ viewport: { width: 375, height: 812 }, hasTouch: true })
    await page.addInitScript(script)
    await page.goto(`http://localhost:${served.port}${served.path}`)
    await page.locator('textarea').fill('The video is large.')
    const tap = (name: string) => page.locator(top).getByRole('button', { name, exact: true }).tap()
    const memory = await mostMemory(page, async () => {
      await tap('添加图片或视频')
      const dialog = page.waitForEvent('filechooser')
      await tap('从相册选择视频')
      await (await dialog).setFiles(video)
      await page.locator('time').waitFor()
      await tap('提交')
      await page.getByRole('status').waitFor({ state: 'detached' })
    })
    await page.context().close()
    return memory
  }
  const figures = [
    { name: 'made smaller and sent', value: await measure('') },
    { name: 'sent as it is', value: await measure('delete window.VideoEncoder') },
  ]
  served.close()
  rmSync(folder, { recursive: true })
  return figures.map(({ name, value }) => ({
    name: `A video of 200 MB, ${name}, takes at most`,
    value,
    unit: 'MB',
    aim: 100,
  }))
}
