import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

const openCourse = async (phone: Phone) => {
  await phone.tap('课程')
  await phone.top
    .getByRole('button', { name: /趣味自然拼读/ })
    .first()
    .tap()
}
const choose = (phone: Phone, name: RegExp) => phone.top.getByRole('button', { name }).first().tap()

const film = ({ top }: Phone) => top.locator('video')
const place = (phone: Phone) => film(phone).evaluate((video: HTMLVideoElement) => video.currentTime)
const address = (phone: Phone) => film(phone).getAttribute('src')
const plays = (phone: Phone, from = 0) =>
  expect
    .poll(() => film(phone).evaluate((video: HTMLVideoElement) => (video.paused ? -1 : video.currentTime)))
    .toBeGreaterThan(from)

test('a lesson plays, is rescued by its second stream, fills the screen, and goes on after a restart', {
  timeout: 120_000,
}, async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await openCourse(phone)
  await choose(phone, /字母和它们的声音/)
  await plays(phone, 1)
  await phone.tap('课程目录')
  await choose(phone, /字母组合/)
  await expect.poll(() => address(phone)).toContain('/film/stalls/720.mp4')
  // Its first stream comes to a halt after a while.
  await phone.tap('显示控制栏')
  await phone.tap('全屏')
  const frame = phone.page.locator('iframe[title=module]')
  await expect.poll(async () => (await frame.boundingBox())?.width).toBe(812)
  const speeds = phone.top.getByRole('button', { name: '倍速', exact: true })
  await speeds.tap({ trial: true })
  await phone.tapTwice(speeds)
  await phone.tap('2.0x')
  await expect.poll(() => address(phone), { timeout: 40_000 }).toContain('/film/good/480.mp4')
  const rescued = await place(phone)
  expect(rescued).toBeGreaterThan(5)
  await plays(phone, rescued + 1)
  expect(await film(phone).evaluate((video: HTMLVideoElement) => video.playbackRate)).toBe(2)
  await phone.shot('lessonFullScreen')

  await phone.back()
  await expect.poll(async () => (await frame.boundingBox())?.width).toBe(375)
  await phone.arrivedAt('CourseVideoDetailPage')
  await expect.poll(() => film(phone).evaluate((video: HTMLVideoElement) => video.paused)).toBe(true)
  const left = await place(phone)
  await phone.tap('返回')
  expect(phone.errors).toEqual([])

  const restarted = await phone.kill()
  await openCourse(restarted)
  // What was begun last stands first.
  await restarted.top
    .getByRole('button', { name: /第 \d 课/ })
    .first()
    .tap()
  await plays(restarted, left)
  expect(await place(restarted)).toBeLessThan(left + 5)
  await restarted.top.getByText('字母组合').first().waitFor()
  expect(restarted.errors).toEqual([])
  await restarted.close()
})

test('a handout of two hundred pages keeps only the pages near the pupil, and leads to the one they stop at', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await openCourse(phone)
  await choose(phone, /字母组合/)
  const page = (number: number) => phone.top.getByAltText(`第 ${number} 页`, { exact: true })
  await page(1).waitFor()
  await page(1).evaluate(picture => {
    let box: Element | null = picture
    while (box && box.scrollHeight < box.clientHeight * 100) box = box.parentElement
    box?.scrollTo(0, box.clientHeight * 149)
  })
  await page(150).waitFor()
  await phone.tap('显示控制栏')
  await phone.tap('全屏')
  await phone.arrivedAt('CourseFullscreenPlayer')
  await phone.tap('返回')
  await phone.arrivedAt('CourseVideoDetailPage')
  await page(150).waitFor()
  await phone.swipe([180, 600], [180, 400])
  await page(152).waitFor({ state: 'attached' })
  expect(await phone.top.getByAltText(/^第 \d+ 页$/).count()).toBeLessThanOrEqual(3)

  // The host gets the file from the module.
  await phone.tap('导出PDF')
  await choose(phone, /分享微信/)
  await phone.page.getByRole('heading', { name: 'wx.share' }).waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
