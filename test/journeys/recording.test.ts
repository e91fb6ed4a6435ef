import { expect, inject, test } from 'vitest'
import { Phone } from './Phone.ts'

const engines = 'flutter_evaluate_plugin'

const open = (sample: string) =>
  Phone.open({ sample: `${sample}&backend=${encodeURIComponent(inject('standins').backend)}` })

const button = (phone: Phone, card: string, name: string | RegExp) =>
  phone.top.getByRole('region', { name: card, exact: true }).getByRole('button', { name })

const playing = (phone: Phone, name: string) => phone.top.getByRole('button', { name, pressed: true })

test('a pupil hears the sample, reads it aloud and hears the recording', { timeout: 60_000 }, async () => {
  const phone = await open('recording')
  expect(await button(phone, '跟读', '我的录音').isDisabled()).toBe(true)
  expect(await button(phone, '背诵', /原音|我的/).count()).toBe(0)

  await button(phone, '跟读', '播放原音').tap()
  await playing(phone, '播放原音').waitFor()
  // Controls take one tap a second.
  await phone.page.waitForTimeout(1000)

  // A second tap neither starts again nor ends what the first has begun.
  await phone.tapTwice(button(phone, '跟读', '点击录音'))
  await button(phone, '跟读', '正在录音').locator('svg').waitFor()
  await button(phone, '跟读', '正在录音 00:08').waitFor()
  expect(await phone.calls(engines, 'start')).toHaveLength(1)
  await phone.shot('recording-wave')
  await button(phone, '跟读', '正在录音').tap()
  await phone.top.getByText('正在上传').waitFor()
  await button(phone, '跟读', '重新录音').waitFor()
  await phone.tapUntil(button(phone, '跟读', '我的录音'), playing(phone, '我的录音'))
  // Either of the two sounds ends the other.
  await phone.tapUntil(button(phone, '跟读', '播放原音'), playing(phone, '播放原音'))
  await phone.tapUntil(button(phone, '跟读', '我的录音'), playing(phone, '我的录音'))

  // The time limit ends a recording too.
  await phone.tapUntil(button(phone, '背诵', '点击录音'), button(phone, '背诵', '正在录音'))
  await button(phone, '背诵', '我的录音').waitFor()

  await button(phone, '单词', '点击录音').click()
  await phone.top.getByText('00:01').waitFor()
  await phone.shot('recording-bar')
  await button(phone, '单词', '点击波纹，结束录音').click()
  await button(phone, '单词', '重新录音').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a refused microphone and a failing engine are told, and recording works afterwards', async () => {
  const phone = await open('recording')
  const record = button(phone, '跟读', '点击录音')
  await phone.setSpeech({ trouble: 'refused' })
  await record.tap()
  await phone.top.getByText('很抱歉，当前缺少录音权限，请开放权限后重试').waitFor()
  expect(await phone.calls(engines, 'start')).toHaveLength(0)
  await phone.setSpeech({ trouble: 'noStart' })
  await phone.tap('已开放权限')
  await phone.tapUntil(record, phone.top.getByText('录音启动失败(20002)'))
  await phone.tap('确定')
  await phone.setSpeech({ trouble: 'none' })
  await phone.tapUntil(record, button(phone, '跟读', '正在录音'))
  await phone.close()
})

async function dragToMiddle(phone: Phone, card: string) {
  const bar = phone.top.getByRole('region', { name: card }).getByRole('progressbar')
  const line = await bar.boundingBox()
  const frame = await phone.page.locator('iframe[title=module]').boundingBox()
  if (!line || !frame) throw new Error('nothing to drag')
  const y = line.y - frame.y + line.height / 2
  const x = line.x - frame.x
  const knob = Number(await bar.getAttribute('aria-valuenow')) / 100
  await phone.swipe([x + 7 + knob * (line.width - 14), y], [x + line.width / 2, y])
}

test('a text plays, pauses, is moved by the finger and says why it fails', async () => {
  const phone = await open('players')
  const card = phone.top.getByRole('region', { name: '课文' })
  const heard = async () => Number(await card.locator('output').textContent())
  await card.getByRole('button', { name: '播放' }).tap()
  await card.getByText('00:02').waitFor()
  await dragToMiddle(phone, '课文')
  await expect.poll(heard).toBeGreaterThan(5000)
  await card.getByRole('button', { name: '暂停' }).tap()
  await card.getByRole('button', { name: '播放' }).waitFor()
  await phone.shot('players')

  expect(await button(phone, '无音频', '播放').isDisabled()).toBe(true)
  const tries = [() => button(phone, '坏音频', '播放').tap(), () => dragToMiddle(phone, '坏音频')]
  for (const attempt of tries) {
    await attempt()
    await phone.top.getByText('音频加载失败，请检查网络后重试(4)').waitFor()
    await phone.tap('我知道了')
    await button(phone, '坏音频', '播放').waitFor()
  }

  await button(phone, '回顾', '我的录音').tap()
  await playing(phone, '我的录音').waitFor()
  await button(phone, '音标', '播放').tap()
  await button(phone, '音标', '播放中').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
