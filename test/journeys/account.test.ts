import { afterEach, beforeEach, expect, test } from 'vitest'
import { Phone } from './Phone.ts'

const cardPath = '/apiv2/student/home/getNoticeContent'
let phone: Phone

beforeEach(async () => {
  phone = await Phone.open({ pupil: 'junior' })
})
afterEach(() => phone.close())
const card = () => phone.page.evaluate(() => window.standin.store.get('LastStudyVoucher'))
const cardOf = (studentId: string) => expect.poll(card, { timeout: 20_000 }).toMatchObject({ studentId })
/** Start-up and the home tab both ask. */
const pupilsAskedFor = async () => new Set((await phone.requests(cardPath)).map(data => Object(data).userId))
const become = (name: string) => phone.page.getByLabel('Log in as').selectOption({ label: name })

test('the study card follows the pupil who is logged in', async () => {
  await cardOf('1001')
  await become('王子轩 (senior)')
  await cardOf('1002')
  await become('nobody')
  await become('游客 (visitor)')
  await expect.poll(card, { timeout: 10_000 }).toBeNull()
  expect(await pupilsAskedFor()).toEqual(new Set(['1001', '1002', 'visitor']))
  expect(phone.errors).toEqual([])
})

test('a slow answer for the last pupil does not bring them back', async () => {
  await cardOf('1001')
  await phone.trouble({ path: cardPath, delay: 2000 })
  await become('王子轩 (senior)')
  await phone.top.getByText('王子轩').waitFor()
  await become('陈思琪 (expired)')
  await cardOf('1003')
  await expect.poll(pupilsAskedFor, { timeout: 10_000 }).toContain('1002')
  expect(await card()).toMatchObject({ studentId: '1003' })
})

test('a session that ended elsewhere leads to the log-in page, and from there on as the new pupil', async () => {
  await phone.top.getByText('林小雨').waitFor()
  await phone.page.getByRole('button', { name: "End the pupil's session" }).click()
  // The home tab loads anew, and learns of it.
  await phone.call('velmoStudent.Method', 'finishTask', { itemId: '1' })
  await phone.toasted('请重新登陆')
  await phone.page.getByRole('heading', { name: 'account.exit' }).waitFor()
  await phone.page.getByRole('button', { name: /^王子轩/ }).click()
  await phone.back()
  await phone.top.getByText('王子轩').waitFor()
  // Once, though each request of the tab was refused.
  expect(await phone.calls('flutter_vlBaseMC_plugin', 'toast')).toHaveLength(1)
  expect(phone.errors).toEqual([])
})
