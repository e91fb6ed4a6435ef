import { fileURLToPath } from 'node:url'
import type { Browser, Page } from 'playwright-core'
import { sendFile } from '../../standin/sendFile.ts'
import { type Figure, median } from './Measure.ts'
import { servePage } from './servePage.ts'
import { keepSlow, slowPage } from './slowPage.ts'

const runs = 9
const film = fileURLToPath(new URL('../../standin/backend/media/lesson-film-720.mp4', import.meta.url))

declare global {
  interface Window {
    /** From the tap to the first picture of a film, in milliseconds. */
    firstPicture: Promise<number>
  }
}

/** Runs in the page. */
const watchPicture = () => {
  const tap = new Promise<Event>(resolve => addEventListener('pointerup', resolve, { once: true }))
  const create = document.createElement.bind(document)
  window.firstPicture = new Promise(resolve => {
    const tell = async () => resolve(performance.now() - (await tap).timeStamp)
    document.createElement = ((name: string, options?: ElementCreationOptions) => {
      const element = create(name, options)
      if (element instanceof HTMLVideoElement) element.requestVideoFrameCallback(tell)
      return element
    }) as typeof document.createElement
  })
}

/** What a page without any module does with the film. */
const barePage = `<!doctype html><button>A lesson</button><script>
  document.querySelector('button').onclick = () => {
    const video = document.createElement('video')
    video.src = 'film.mp4'
    document.body.append(video)
    video.play()
  }
</script>`

/** How long a pupil waits for the picture of a lesson, beside a bare page with the same film. */
export async function lessonPicture(browser: Browser): Promise<Figure[]> {
  const served = await servePage('lesson.tsx', (request, response) => {
    if (request.url === '/bare.html') response.writeHead(200, { 'content-type': 'text/html' }).end(barePage)
    else sendFile(request, response, film)
  })
  const measure = async (page: Page, path: string) => {
    await page.goto(`http://localhost:${served.port}${path}`)
    const lesson = page.getByRole('button', { name: 'A lesson' })
    await lesson.waitFor()
    // A pupil looks before they choose.
    await page.waitForTimeout(1000)
    await keepSlow(page)
    const session = await page.context().newCDPSession(page)
    await lesson.tap()
    // Through the browser itself: what Playwright puts into a page to ask would keep the film waiting.
    const question = { expression: 'window.firstPicture', awaitPromise: true, returnByValue: true }
    const { result } = await session.send('Runtime.evaluate', question)
    await session.detach()
    return result.value as number
  }
  const [lesson, bare] = [await slowPage(browser), await slowPage(browser)]
  for (const page of [lesson, bare]) {
    // What compiles this file marks functions with their names, also those that go to the page.
    await page.addInitScript('window.__name = value => value')
    await page.addInitScript(watchPicture)
  }
  const times: { own: number[]; other: number[] } = { own: [], other: [] }
  for (let turn = 0; turn < runs; turn++) {
    times.other.push(await measure(bare, '/bare.html'))
    times.own.push(await measure(lesson, served.path))
  }
  await lesson.context().close()
  await bare.context().close()
  served.close()
  const [own, other] = [median(times.own), median(times.other)]
  const aim = Math.round(Math.max(other * 1.3, other + 100))
  return [
    { name: 'First picture of a lesson after the tap', value: own, unit: 'ms', aim },
    { name: 'The same film in a bare page', value: other, unit: 'ms' },
  ]
}
