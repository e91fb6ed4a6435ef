import { existsSync } from 'node:fs'
import { expect, onTestFinished, test } from 'vitest'
import { oldChromium } from '../../scripts/chromium.ts'
import { spendDay } from './day.ts'
import { OldPhone } from './OldPhone.ts'

const onOldPhone = test.skipIf(!existsSync(oldChromium))

async function open(): Promise<OldPhone> {
  const phone = await OldPhone.open()
  onTestFinished(() => phone.close())
  return phone
}

onOldPhone('a day on an Android phone of 2020', async () => {
  await spendDay(await open())
})

onOldPhone('a screen whose code did not come opens at the next try', async () => {
  const phone = await open()
  const letThrough = await phone.holdBack('**/InformationNoticePage*.js')
  await phone.tap('条新消息')
  const toldOf = (text: string) => document.body.textContent?.includes(text)
  await expect.poll(() => phone.inHost(toldOf, '加载失败，请稍后重试'), { timeout: 30_000 }).toBe(true)
  await letThrough()
  await phone.tap('条新消息')
  await phone.read('历史消息')
})

onOldPhone('a handout whose reader did not come shows at the next try', async () => {
  const phone = await open()
  const letThrough = await phone.holdBack('**/pdf-*.js')
  await phone.tap('课程')
  await phone.tap('趣味自然拼读')
  await phone.tap('字母和它们的声音')
  await phone.read('PDF 渲染失败')
  await letThrough()
  await phone.tap('重新加载')
  await phone.see(() => document.querySelector('img[alt="第 1 页"]') !== null)
})
