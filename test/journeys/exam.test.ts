import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'
import { button, row } from './readAloud.ts'

async function openTab(phone: Phone) {
  await phone.tap('备考')
  await phone.see('听说专项')
}

test('papers that the host runs, and those of the module, bring scores that outlive a closed app', {
  timeout: 90_000,
}, async () => {
  let phone = await Phone.open({ pupil: 'junior' })
  const openPapers = async (kind: string) => {
    await openTab(phone)
    await phone.tap(kind)
  }
  await openPapers('模仿朗读')
  await row(phone, '2022 年').tap()
  await phone.page.getByRole('button', { name: 'Finish' }).click()
  await row(phone, '2022 年.*86').waitFor()
  await phone.back()

  await phone.tap('语法选择')
  await row(phone, '每日一练').tap()
  await phone.tap('开始答题')
  await button(phone, 'B. waters').tap()
  await phone.tap('下一题')
  await phone.top.getByRole('textbox').fill('under')
  await phone.back()
  await phone.see('总成绩')
  await phone.back()
  await row(phone, '每日一练.*4').waitFor()

  phone = await phone.kill()
  await openPapers('语法选择')
  await row(phone, '每日一练.*4').waitFor()
  await phone.back()
  await phone.tap('模仿朗读')
  await row(phone, '2022 年.*86').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('the texts of a unit are chosen, heard, read aloud and reported, and the unit is there on the next visit', {
  timeout: 90_000,
}, async () => {
  let phone = await Phone.open({ pupil: 'junior' })
  await openTab(phone)
  await row(phone, '^课文听读').tap()
  await phone.tap('七年级上册')
  await phone.tap('Revision Units 1–2')
  await phone.toasted('单元下暂无内容~')
  await phone.tap('Unit 2 A Day in the Park')
  await row(phone, 'We Built a Kite.*0/3').tap()
  await phone.tap('播放')
  const heard = phone.top.getByText(/^bamboo/)
  const colour = () => heard.evaluate(word => getComputedStyle(word).color)
  const silent = await colour()
  await expect.poll(colour, { timeout: 10_000 }).not.toBe(silent)
  await phone.page.evaluate(() => window.standin.bridge.showModule(false))
  await button(phone, '播放').waitFor()
  await phone.page.evaluate(() => window.standin.bridge.showModule(true))

  await phone.setSpeech({ score: 50 })
  await row(phone, '通篇朗读.*未练习').tap()
  await phone.tapUntil(button(phone, '点击录音'), button(phone, /正在录音/))
  await phone.tapUntil(button(phone, /正在录音/), phone.seen('重新录音'))
  await phone.back()
  const practised = phone.top.getByRole('button', { name: '通篇朗读 3星' })
  await practised.tap()
  await phone.arrivedAt('ReportWebViewPage')
  await phone.tap('再做一次')
  await phone.arrivedAt('TextReadingPage')
  await phone.back()
  await phone.back()
  await row(phone, 'We Built a Kite.*1/3').waitFor()

  phone = await phone.kill()
  await openTab(phone)
  await row(phone, '^课文听读').tap()
  await row(phone, 'We Built a Kite.*1/3').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
