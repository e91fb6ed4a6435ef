import { once } from 'node:events'
import { createReadStream, statSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { PassThrough } from 'node:stream'
import { expect, inject, test } from 'vitest'
import { listeningMaterial } from '../../standin/backend/listening/materials.ts'
import { sendPart } from '../../standin/sendPart.ts'
import { Phone } from './Phone.ts'
import { button } from './readAloud.ts'

const miniPlayer = (phone: Phone) => phone.top.getByRole('region', { name: '随身听' })
const playing = (phone: Phone) => miniPlayer(phone).getByRole('button', { name: '暂停' }).waitFor()
/** Where the material is, in seconds. */
const position = async (phone: Phone) => {
  const [minutes, seconds] = (await phone.top.getByText(/^\d\d:\d\d\//).innerText()).split(/[:/]/)
  return Number(minutes) * 60 + Number(seconds)
}

async function openAlbum(phone: Phone, name: RegExp) {
  await phone.tap('随身听')
  await button(phone, name).first().tap()
}

test('an album goes on over the other pages, is found where it is, and again after a restart', async () => {
  let phone = await Phone.open({ pupil: 'junior' })
  await openAlbum(phone, /灯塔、风筝/)
  await phone.tapTwice(button(phone, /这里有一座/))
  await phone.top.locator('[aria-expanded=true]').waitFor()
  await button(phone, /Lighthouse/).tap()
  await phone.tap('前进15秒')
  await expect.poll(() => position(phone)).toBeGreaterThan(15)
  await phone.tap('返回')
  await phone.arrivedAt('AlbumDetailsPage')
  await playing(phone)
  await phone.tap('返回')
  await phone.arrivedAt('WalkManPage')
  await phone.tap('返回')
  await playing(phone)
  await phone.tap('拓展')
  await playing(phone)
  await miniPlayer(phone)
    .getByRole('button', { name: /Lighthouse/ })
    .tap()
  await button(phone, '暂停').waitFor()
  expect(await position(phone)).toBeGreaterThan(16)
  await phone.top.getByRole('tab', { name: '文字' }).tap()
  await phone.top.locator('[aria-current=true]', { hasText: 'One winter night' }).waitFor()

  phone = await phone.kill()
  await phone.tap('随身听')
  await button(phone, /灯塔、风筝.*01:14/)
    .first()
    .tap()
  await phone.top.getByRole('heading', { name: /Lighthouse/ }).waitFor()
  await button(phone, '暂停').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('while the phone lies dark the album goes on, until the sleep timer ends it', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await openAlbum(phone, /课后小故事/)
  await button(phone, /Little Boat/).tap()
  await button(phone, '暂停').waitFor()
  // Also half a screen has room for this button.
  await phone.split()
  await phone.tap('定时')
  await button(phone, '10分钟后').tap()
  await phone.page.evaluate(() => window.standin.bridge.showModule(false))
  await phone.top.getByRole('heading', { name: /Flowers/ }).waitFor()
  const timer = button(phone, '定时')
  await expect.poll(() => timer.innerText()).toMatch(/^09:5\d$/)

  // A hidden page is late with its timers: ten minutes later only the sound itself still tells the time.
  await phone.tap('播放列表')
  await button(phone, /A Kite|Kite/).tap()
  await phone.screen.locator('body').evaluate(() => {
    const now = performance.now.bind(performance)
    performance.now = () => now() + 600_000
  })
  await button(phone, /^播放$/).waitFor()
  await phone.page.evaluate(() => window.standin.bridge.showModule(true))
  expect(await timer.innerText()).toBe('定时')
  await phone.page.waitForTimeout(1000)
  await phone.top.getByRole('heading', { name: /Kite/ }).waitFor()
  expect(await phone.requests('/apiv2/common/listenReadMaterial/addPlayNum')).toContainEqual({
    id: 'listen-boat',
  })
  await phone.close()
})

test('homework is listened to item after item, and its practices open once the sound has ended', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await phone.openHomework()
  await button(phone, /听力磨耳朵/).tap()
  await button(phone, /Little Boat/).tap()
  await phone.arrivedAt('WalkManPlayPag')
  await button(phone, '暂停').waitFor()
  await phone.page.evaluate(() => window.standin.bridge.showModule(false))
  await phone.top.getByRole('heading', { name: /Flowers/ }).waitFor()
  await phone.page.evaluate(() => window.standin.bridge.showModule(true))
  // What the pupil's card does not open is left out.
  await phone.top.getByRole('heading', { name: /Carrots/ }).waitFor()
  await expect.poll(() => position(phone)).toBeGreaterThan(0)
  await phone.tap('返回')
  await phone.arrivedAt('TaskBagDetailsPage')
  await button(phone, /Little Boat.*100分/).waitFor()
  await button(phone, /Flowers.*100分/).waitFor()
  const saved = await phone.answers()
  expect(saved['homework listening-boat']).toMatchObject({
    homeworkFlag: 27,
    t: { score: 100, wasteTime: expect.toSatisfy(seconds => seconds >= 3 && seconds <= 6) },
  })

  await phone.tap('返回')
  await button(phone, /七年级上册第三单元综合练习/).tap()
  await button(phone, /随身听练习/).tap()
  await button(phone, /你有3个配套练习待完成/).tap()
  await button(phone, /听后选择/).tap()
  await phone.toasted('听完音频才能做题哦~')
  await phone.top.getByAltText('未解锁').first().waitFor({ state: 'detached' })
  // What was heard once stays open.
  await phone.tap('返回')
  await button(phone, /随身听练习/).tap()
  await button(phone, /你有3个配套练习待完成/).tap()
  for (const name of [/听后选择/, /词汇与语法/]) {
    await button(phone, name).tap()
    await phone.page.getByRole('button', { name: 'Finish' }).click()
    await phone.top.getByRole('button', { name }).getByText('86分').waitFor()
  }
  await button(phone, /跟读三句话/).tap()
  const recording = button(phone, /正在录音/)
  await phone.tapUntil(button(phone, '点击录音'), recording)
  await phone.tapUntil(recording, button(phone, /重新录音/))
  await button(phone, /提交（已读：1句）/).tap()
  await phone.top.getByRole('heading', { name: '作业报告' }).waitFor()
  await phone.tap('退出')
  await phone.top.getByRole('button', { name: /跟读三句话.*分/ }).waitFor()
  await phone.tap('返回')
  await button(phone, /随身听练习.*分/).waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a film whose line has gone dead goes on with a tap, although the browser loads it once for picture and sound', async () => {
  const file = 'standin/backend/media/dub-carrots.mp4'
  let isDead = true
  const read = (start: number, end: number) =>
    isDead
      ? createReadStream(file, { end: 50_000 }).pipe(new PassThrough(), { end: false })
      : createReadStream(file, { start, end })
  const server = createServer((request, response) =>
    sendPart(request, response, { type: 'video/mp4', size: statSync(file).size, read }),
  ).listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  const phone = await Phone.open({ pupil: 'junior' })
  const material = listeningMaterial('listen-film', inject('standins').backend)
  const data = { listenReadMaterialData: { ...material, mediaUrl: `http://127.0.0.1:${port}/film.mp4` } }
  const path = '/apiv2/common/material/getMaterialByItemId'
  await phone.trouble({ path, raw: JSON.stringify({ state: 11, data }) })
  await phone.openHomework()
  await button(phone, /听力磨耳朵/).tap()
  await button(phone, /Carrots/).tap()
  await button(phone, /^暂停$/).waitFor()
  await button(phone, /^播放$/).waitFor()
  await phone.toasted('音频加载失败，请检查网络后重试')
  const stopped = await position(phone)
  isDead = false
  await button(phone, /^播放$/).tap()
  await expect.poll(() => position(phone)).toBeGreaterThan(stopped + 1)
  expect(phone.errors).toEqual([])
  await phone.close()
  server.closeAllConnections()
  server.close()
})

/** The album plays on over the tabs. */
async function leaveToTabs(phone: Phone) {
  await button(phone, '暂停').waitFor()
  await phone.tap('返回')
  await phone.tap('返回')
  await phone.tap('返回')
  await playing(phone)
}

test('the card over the tabs can be moved and paused, is quiet under other pages, and closes', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await openAlbum(phone, /灯塔、风筝/)
  await button(phone, /Lighthouse/).tap()
  await leaveToTabs(phone)
  const card = miniPlayer(phone)
  const played = async () => Number(await card.getByRole('progressbar').getAttribute('aria-valuenow'))

  const frame = await phone.page.locator('iframe[title=module]').boundingBox()
  const place = async () => {
    const { x = 0, y = 0 } = (await card.boundingBox()) ?? {}
    return [Math.round(x - (frame?.x ?? 0)), Math.round(y - (frame?.y ?? 0))] as const
  }
  const [x, y] = await place()
  /** Takes the card by its play control, which hears nothing of it. */
  const drag = async (right: number, down: number) => {
    const [left, top] = await place()
    await phone.swipe([left + 18, top + 80], [left + 18 + right, top + 80 + down])
  }
  await drag(-200, -200)
  await expect.poll(place).toEqual([5, y - 200])
  // As a film that fills the screen does.
  const turn = (orientations: string[]) =>
    phone.page.evaluate(names => window.standin.phone.allowOrientations(names), orientations)
  await turn(['landscapeLeft'])
  await expect.poll(place).toEqual([5, expect.toSatisfy(top => top < 300)])
  await turn([])
  await expect.poll(place).toEqual([5, y - 200])
  await drag(100, -600)
  await expect.poll(place).toEqual([5, expect.toSatisfy(top => top > 10 && top < 80)])
  await drag(300, 900)
  await expect.poll(place).toEqual([x, y])
  await playing(phone)

  await phone.openHomework()
  await phone.tap('返回')
  await card.getByRole('button', { name: '播放' }).waitFor()
  const before = await played()
  expect(before).toBeGreaterThan(0)
  await card.getByRole('button', { name: '播放' }).tap()
  await expect.poll(played).toBeGreaterThan(before)
  expect(await played()).toBeLessThan(before + 10)

  // The listening pages belong to it.
  await button(phone, '随身听').scrollIntoViewIfNeeded()
  await phone.tapTwice(button(phone, '随身听'))
  await phone.arrivedAt('WalkManPage')
  await playing(phone)
  await phone.tap('返回')
  await card.getByRole('button', { name: '关闭' }).tap()
  await card.waitFor({ state: 'detached' })
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('without a network the card says why it stops, goes on with a tap, rests at the end, and leaves with its pupil', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await openAlbum(phone, /课后小故事/)
  await button(phone, /Little Boat/).tap()
  await button(phone, '暂停').waitFor()
  await phone.trouble({ path: '/apiv2/common/material/detailDeep', drop: true })
  await leaveToTabs(phone)
  await phone.toasted('网络开了小差~')
  await miniPlayer(phone)
    .getByRole('button', { name: /Flowers/ })
    .waitFor()
  await miniPlayer(phone).getByRole('button', { name: '播放' }).tap()
  await playing(phone)
  await miniPlayer(phone).getByRole('button', { name: /Kite/ }).waitFor()
  await miniPlayer(phone).getByRole('button', { name: '播放' }).waitFor()
  await phone.page.getByLabel('Log in as').selectOption({ label: '王子轩 (senior)' })
  await miniPlayer(phone).waitFor({ state: 'detached' })
  expect(phone.errors).toEqual([])
  await phone.close()
})
