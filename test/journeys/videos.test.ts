import { expect, inject, test } from 'vitest'
import { Phone } from './Phone.ts'
import { watchPlayers } from './watchPlayers.ts'

const film = '**/media/clip-park.mp4'

const openVideos = async () => {
  const backend = encodeURIComponent(inject('standins').backend)
  const phone = await Phone.open({ sample: `videos&backend=${backend}` })
  await watchPlayers(phone)
  return phone
}

const seconds = (text: string | null) => Number(text?.split(':').at(-1))

const isMoving = ({ top }: Phone) =>
  expect
    .poll(() => top.locator('video').evaluate((video: HTMLVideoElement) => !video.paused && !video.ended))
    .toBe(true)
const position = async ({ top }: Phone) => seconds(await top.locator('time').first().textContent())
const running = (phone: Phone, count: number) =>
  expect
    .poll(() =>
      phone.top.evaluate(() => {
        const players: HTMLMediaElement[] = Reflect.get(window, 'players')
        return players.filter(player => player.hasAttribute('src') || !player.paused).length
      }),
    )
    .toBe(count)

test('a video plays, is dragged and fills the screen', async () => {
  const phone = await openVideos()
  const { top, page } = phone
  await phone.tap('Film')
  await top.getByText('00:14').waitFor()
  await phone.tap('播放')
  await isMoving(phone)
  expect(await top.getByRole('progressbar', { name: '播放进度' }).count()).toBe(0)
  await phone.tap('暂停')
  await phone.swipe([80, 234], [130, 234])
  await isMoving(phone)
  await phone.tap('暂停')
  const stopped = await position(phone)
  expect(stopped).toBeGreaterThanOrEqual(3)

  const frame = page.locator('iframe[title=module]')
  const width = async () => (await frame.boundingBox())?.width
  await phone.tap('全屏')
  await expect.poll(width).toBe(812)
  expect(await position(phone)).toBe(stopped)
  await phone.tap('播放')
  // The controls leave by themselves, and come back with a tap.
  await phone.tap('显示控制栏')
  await top.getByRole('button', { name: '返回' }).waitFor()
  await phone.shot('videoFullScreen')
  await phone.back()
  await expect.poll(width).toBe(375)
  await phone.tap('Speed 1')
  expect(await top.locator('video').evaluate((video: HTMLVideoElement) => video.playbackRate)).toBe(2)
  await phone.back()
  await running(phone, 0)

  // The page of a silent film gives the sound, also on the whole screen.
  await phone.tap('Dub')
  await phone.tap('全屏')
  await phone.tap('播放')
  await isMoving(phone)
  await phone.back()
  await top.getByText('Sounds 1').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a lesson goes on where the pupil left it and tells of its end; a downloaded film needs no network', async () => {
  const phone = await openVideos()
  await phone.tap('Lesson')
  await isMoving(phone)
  await phone.tap('暂停')
  await phone.swipe([80, 503], [130, 503])
  await isMoving(phone)
  await phone.back()
  await running(phone, 0)
  await phone.page.route(film, route => route.abort())
  await phone.tap('Lesson')
  await phone.top.getByText('视频加载失败，请检查网络后重试').waitFor()
  await phone.page.unroute(film)
  await phone.tap('重试')
  await isMoving(phone)
  await phone.tap('暂停')
  expect(await position(phone)).toBeGreaterThanOrEqual(3)
  await phone.swipe([130, 503], [350, 503])
  await phone.tap('返回')
  await phone.top.getByText('kite').waitFor()

  await phone.tap('Download')
  await phone.top.getByText('/dub/').waitFor()
  await phone.page.route(film, route => route.abort())
  await phone.tap('Film')
  await phone.top.getByText('00:14').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a video that does not come leaves a message, a way on and no player behind', async () => {
  const phone = await openVideos()
  const { top, page } = phone
  await page.route(film, () => {})
  await phone.tap('Film')
  await running(phone, 1)
  await phone.back()
  await running(phone, 0)

  // It goes on by itself when the network is back.
  await phone.tap('Film')
  await top.getByText('网络有点慢，视频还在加载').waitFor()
  await page.unroute(film)
  await top.getByText('00:14').waitFor()
  await phone.back()

  await page.route(film, route => route.abort())
  await phone.tap('Film')
  await top.getByText('视频加载失败，请检查网络后重试').waitFor()
  await page.unroute(film)
  await phone.tap('重试')
  await top.getByText('00:14').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a stream in parts plays in web views that know it and in others', async () => {
  const phone = await openVideos()
  const { top, page } = phone
  const address = () => top.locator('video').getAttribute('src')
  const play = async () => {
    await phone.tap('Stream')
    await top.getByText('00:12').waitFor()
    await phone.swipe([80, 234], [180, 234])
    await expect
      .poll(() => top.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime))
      .toBeGreaterThan(5)
  }
  await play()
  expect(await address()).toContain('.m3u8')
  await page.context().addInitScript(() => {
    HTMLMediaElement.prototype.canPlayType = () => ''
  })
  await page.getByRole('button', { name: 'Restart module' }).click()
  await play()
  expect(await address()).toMatch(/^blob:/)
  expect(phone.errors).toEqual([])
  await phone.close()
})
