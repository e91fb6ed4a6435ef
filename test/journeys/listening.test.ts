import { afterAll, expect, inject, test } from 'vitest'
import { listeningAlbum, listeningMaterial } from '../../standin/backend/listening.ts'
import { pupils } from '../../standin/backend/pupils.ts'
import { closeBrowser, Phone, type PhoneOptions } from './Phone.ts'

afterAll(closeBrowser)

const key = `WalkManCache_${pupils.junior.id}_`

/** A phone on which the pupil has just left the play page in the middle of the album. */
async function listen(id: string, options: PhoneOptions = {}, state: object = {}): Promise<Phone> {
  const { backend } = inject('standins')
  const album = listeningAlbum(backend)
  const cache = {
    playingAudioItem: { url: listeningMaterial(id, backend)?.mediaUrl, itemKey: id },
    albumDetailsModel: album,
    material: album.listenReadMaterialList.find(each => each.id === id),
    walkManPlayCache: { albumId: album.id, materials: null },
    playType: 0,
    ...state,
  }
  const store = { [key]: JSON.stringify(cache) }
  const phone = await Phone.open({ sample: 'listening', pupil: 'junior', store, ...options })
  await phone.tap('听')
  return phone
}

const card = (phone: Phone) => phone.screen.getByRole('region', { name: '随身听' })
const button = (phone: Phone, name: string) => card(phone).getByRole('button', { name, exact: true })
const played = async (phone: Phone) =>
  Number(await card(phone).getByRole('progressbar').getAttribute('aria-valuenow'))
const stored = (phone: Phone, name: string) =>
  phone.page.evaluate(each => JSON.parse(String(window.standin.store.get(each))), name)

test('the card shows what plays, pauses, resumes where it was and closes', async () => {
  const phone = await listen('listen-kite')
  await button(phone, '暂停').waitFor()
  await expect.poll(() => played(phone)).toBeGreaterThan(20)
  await button(phone, '暂停').tap()
  await button(phone, '播放').waitFor()
  const share = await played(phone)
  await phone.page.waitForTimeout(400)
  expect(await played(phone)).toBe(share)
  await button(phone, '播放').tap()
  await button(phone, '暂停').waitFor()
  await expect.poll(() => played(phone)).toBeGreaterThan(share)
  expect(await played(phone)).toBeLessThan(share + 40)

  await button(phone, '关闭').tap()
  await card(phone).waitFor({ state: 'detached' })
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('the album goes on by itself, each play is counted and the end waits at the beginning', async () => {
  const phone = await listen('listen-boat')
  await button(phone, 'Flowers in the Morning 早晨的花').waitFor()
  await button(phone, '暂停').waitFor()
  expect(await phone.requests('/apiv2/common/material/detailDeep')).toEqual([
    {
      materialTypeId: 'content.material.listenReadMaterial',
      t: { id: 'listen-flowers', albumId: 'album-afternoon' },
    },
  ])
  await button(phone, 'We Built a Kite 我们做了一只风筝').waitFor()
  await button(phone, '播放').tap()
  await button(phone, '暂停').waitFor()
  expect(await phone.requests('/apiv2/common/listenReadMaterial/addPlayNum')).toEqual([
    { id: 'listen-boat' },
    { id: 'listen-flowers' },
  ])
  const progress = await stored(phone, `WalkManPlayCache_${pupils.junior.id}_album-afternoon`)
  expect(progress.materials).toEqual({ 'listen-boat': 100, 'listen-flowers': 100 })
  await phone.close()
})

test('another screen silences the card, the listening player does not', async () => {
  const phone = await listen('listen-kite', {}, { regularTime: 600, regularTimeType: '600' })
  await button(phone, '暂停').waitFor()
  await phone.screen.getByRole('button', { name: '盖住' }).tap()
  await phone.tap('返回')
  await button(phone, '播放').waitFor()
  await phone.page.waitForTimeout(600)
  const share = await played(phone)
  expect(share).toBeGreaterThan(0)
  expect((await stored(phone, key)).regularTime).toBeGreaterThan(590)

  await button(phone, '播放').tap()
  await button(phone, '暂停').waitFor()
  await phone.screen.getByRole('button', { name: '随身听入口' }).tap()
  await phone.tap('返回')
  await button(phone, '暂停').waitFor()
  await expect.poll(() => played(phone)).toBeGreaterThan(share)
  await phone.close()
})

test('the sleep timer ends the listening, and a tap goes on', async () => {
  const phone = await listen('listen-kite', {}, { regularTime: 2, regularTimeType: '600' })
  await button(phone, '播放').waitFor()
  expect(await played(phone)).toBeLessThan(95)
  await button(phone, '播放').tap()
  await button(phone, 'The Little Boat 小船').waitFor()
  await phone.close()
})

test('the album stops after the current material when the pupil has chosen so', async () => {
  const phone = await listen('listen-boat', {}, { regularTimeType: '0' })
  await expect.poll(() => played(phone)).toBe(100)
  await phone.page.waitForTimeout(1000)
  await button(phone, 'The Little Boat 小船').waitFor()
  await button(phone, '播放').waitFor()
  await phone.close()
})

test('without a network the card says so, and a tap tries again', async () => {
  const phone = await listen('listen-boat')
  await button(phone, '暂停').waitFor()
  await phone.trouble({ path: '/apiv2/common/material/detailDeep', drop: true })
  await button(phone, 'Flowers in the Morning 早晨的花').waitFor()
  await phone.page.getByText('网络开了小差~').waitFor()
  await button(phone, '播放').tap()
  await button(phone, '暂停').waitFor()
  await phone.close()
})

test('the card follows the finger, is not tapped by it and rests at a side', async () => {
  const phone = await listen('listen-kite')
  await button(phone, '暂停').tap()
  await button(phone, '播放').waitFor()
  const frame = await phone.page.locator('iframe[title=module]').boundingBox()
  const place = async () => {
    const { x = 0, y = 0 } = (await card(phone).boundingBox()) ?? {}
    return [Math.round(x - (frame?.x ?? 0)), Math.round(y - (frame?.y ?? 0))] as const
  }
  const [x, y] = await place()
  /** Takes the card by its play control. */
  const drag = async (right: number, down: number) => {
    const [left, top] = await place()
    await phone.swipe([left + 18, top + 80], [left + 18 + right, top + 80 + down])
  }
  await drag(-200, -200)
  await expect.poll(place).toEqual([5, y - 200])
  await drag(100, -600)
  await expect.poll(place).toEqual([5, expect.toSatisfy(top => top > 10 && top < 80)])
  await drag(300, 900)
  await expect.poll(place).toEqual([x, y])
  await button(phone, '播放').tap()
  await button(phone, '暂停').waitFor()
  await phone.close()
})

test('the bar of the listening pages goes on through the album', async () => {
  const phone = await listen('listen-boat', { sample: 'listeningBar' })
  await button(phone, '暂停').waitFor()
  await card(phone).getByText('Flowers in the Morning 早晨的花').waitFor()
  await button(phone, '暂停').tap()
  await button(phone, '播放').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
