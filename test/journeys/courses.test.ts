import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

const createPath = '/apiv2/shop/appCourseOrder/createOrder'

/** A row or a card; its name says all that can be read on it. */
const row = (phone: Phone, ...texts: string[]) =>
  phone.top.getByRole('button', { name: new RegExp(texts.join('.*')) }).first()

test('a pupil enrols in a course, a parent pays, and each finished task shows wherever it counts', {
  timeout: 120_000,
}, async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await phone.top.getByRole('tab', { name: /我的课程 ?3/ }).tap()
  await phone.tap('课程')
  await row(phone, '限时特惠', '听说考试').tap()
  await phone.tapTwice(row(phone, '立即报名'))
  await phone.top.getByText('七年级').waitFor()
  await phone.trouble({ path: createPath, mute: true })
  await phone.tap('确定')
  await phone.toasted('生成订单失败，请稍后重试')
  await phone.tap('确定')
  await phone.tap('发送给家长')
  expect(await phone.requests(createPath)).toHaveLength(1)
  const popup = phone.page.waitForEvent('popup')
  await phone.page.getByRole('button', { name: 'Open the link' }).click()
  const payment = await popup
  await payment.getByRole('heading', { name: '支付成功' }).waitFor()
  await payment.close()
  await phone.tap('返回')

  await row(phone, '听说考试', '0/4').tap()
  await phone.top.getByRole('tab', { name: /打卡任务 ?3/ }).tap()
  await phone.tap('打卡日历')
  const today = new Date().getDate()
  await row(phone, '0/2', String(today).padStart(2, '0')).tap()
  await phone.top.getByRole('article').filter({ hasText: '听选信息' }).getByRole('button').tap()
  await phone.page.getByRole('button', { name: 'Finish' }).click()
  await phone.top.getByRole('button', { name: /听选信息.*86分/ }).waitFor()
  await phone.tap('返回')
  await row(phone, '1/2').waitFor()
  await phone.tap('返回')
  await phone.top.getByRole('tab', { name: /打卡任务 ?2/ }).waitFor()
  await row(phone, '听选信息', '86分').waitFor()
  await phone.tap('返回')
  await row(phone, '听说考试', '1/4').waitFor()
  await phone.tap('首页')
  await phone.top.getByRole('button', { name: /第 2 天/ }).waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a course of many weeks has its months in the calendar', async () => {
  const phone = await Phone.open({ sample: 'membership', pupil: 'junior' })
  await phone.tap('我的课程')
  await row(phone, '趣味自然拼读').waitFor()
  await phone.top.getByRole('tab', { name: '已结束' }).tap()
  await row(phone, '暑期三十天').tap()
  await phone.tap('打卡日历')
  const month = (index: number) => phone.top.locator('section').nth(index)
  const selector = phone.top.getByRole('button', { name: /^\d+年\d+月$/ })
  const first = await selector.textContent()
  await month(0).getByRole('button', { name: /2\/2/ }).first().waitFor()
  await selector.tap()
  const last = phone.top.getByRole('button', { name: /^\d+年\d+月$/, pressed: false }).last()
  const name = await last.textContent()
  await last.tap()
  await expect.poll(() => selector.textContent()).toBe(name)
  expect(name).not.toBe(first)
  await month(1).getByRole('button', { name: /2\/2/ }).first().tap()
  await phone.arrivedAt('CourseDayTasksPage')
  expect(phone.errors).toEqual([])
  await phone.close()
})
