import type { Phone } from './Phone.ts'

/** The sentences of the film. */
export const count = 5

/** From the home tab into the homework, which is a new dub or one that was handed in. */
export async function openDub(phone: Phone) {
  await phone.openHomework()
  await phone.top.getByText('七年级上册第三单元综合练习').first().tap()
  await phone.arrivedAt('TaskBagDetailsPage')
  await phone.top.getByText('趣味配音 小小风筝').tap()
}

/** From the home tab to all films. */
export async function openCatalogue(phone: Phone) {
  await phone.tap('拓展')
  await phone.top.getByRole('button', { name: '全部', exact: true }).first().tap()
  await phone.arrivedAt('ExpandDubVideoPage')
  await phone.top.getByText('小小风筝', { exact: true }).waitFor()
}

/** From the home tab to a film with a single sentence. */
export async function openShortDub(phone: Phone) {
  await openCatalogue(phone)
  await phone.tap('难度')
  await phone.tap('专业')
  await phone.tap('确定')
  await phone.top.getByText('一口气版·雨中的公交站').tap()
}

export async function startDubbing(phone: Phone) {
  await phone.arrivedAt('ExpandDubVideoDetailPage')
  await phone.top.getByRole('button', { name: '播放', exact: true }).waitFor()
  await phone.tap('开始配音')
  await phone.arrivedAt('ExpandDubVideoRecordingPage')
}

export const preview = (phone: Phone, done: number) => phone.top.getByText(`预览(${done}/${count})`)

/** Reads a sentence aloud, from the first on, and waits for its score. */
export async function read(phone: Phone, index: number) {
  const card = phone.top.locator('li').nth(index)
  if ((await card.getAttribute('aria-current')) !== 'true') await card.getByRole('button').first().tap()
  const wave = card.getByText(/^00:0\d$/)
  await phone.tapUntil(card.getByRole('button', { name: '点击录音' }), wave)
  await card.getByRole('button', { name: '点击录音' }).waitFor()
  await card.getByText(/^\d+\.\d分$/).waitFor()
}

/** Also until the take is in the storage. */
export async function record(phone: Phone, index: number) {
  await read(phone, index)
  await phone.screen.getByRole('progressbar', { name: '加载中' }).waitFor({ state: 'hidden' })
}
