import { afterAll, expect, test } from 'vitest'
import { closeBrowser, Phone } from './Phone.ts'

afterAll(closeBrowser)

test('the module starts with its spinner and answers the system back button', async () => {
  const phone = await Phone.open()
  await phone.screen.getByRole('progressbar').waitFor()
  expect(await phone.call('velmoStudent.System', 'back')).toBe(false)
  expect(phone.errors).toEqual([])
  await phone.shot('start')
  await phone.close()
})
