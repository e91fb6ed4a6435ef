import { afterAll, afterEach, beforeEach, expect, test } from 'vitest'
import { closeBrowser, Phone } from './Phone.ts'

const cardPath = '/apiv2/student/home/getNoticeContent'
let phone: Phone

beforeEach(async () => {
  phone = await Phone.open({ pupil: 'junior' })
})
afterEach(() => phone.close())
afterAll(closeBrowser)

const card = () => phone.page.evaluate(() => window.standin.store.get('LastStudyVoucher'))
const cardOf = (studentId: string) => expect.poll(card, { timeout: 10_000 }).toMatchObject({ studentId })
const become = (name: string) => phone.page.getByLabel('Log in as').selectOption({ label: name })

test('the study card follows the pupil who is logged in', async () => {
  await cardOf('1001')
  await become('王子轩 (senior)')
  await cardOf('1002')
  await become('nobody')
  await become('游客 (visitor)')
  await expect.poll(card, { timeout: 10_000 }).toBeNull()
  expect(await phone.requests(cardPath)).toEqual([
    { userId: '1001', schoolId: '501' },
    { userId: '1002', schoolId: '501' },
    { userId: 'visitor', schoolId: '501' },
  ])
  expect(phone.errors).toEqual([])
})

test('a slow answer for the last pupil does not bring them back', async () => {
  await cardOf('1001')
  await phone.trouble({ path: cardPath, delay: 2000 })
  await become('王子轩 (senior)')
  await become('陈思琪 (expired)')
  await cardOf('1003')
  await expect.poll(() => phone.requests(cardPath), { timeout: 10_000 }).toHaveLength(3)
  expect(await card()).toMatchObject({ studentId: '1003' })
})
