import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

test('a sheet stands where a finger leaves it, then scrolls, and keeps its height above the keyboard', async () => {
  const phone = await Phone.open({ sample: 'sheets' })
  const panel = phone.top.locator('section')
  const height = async () => (await panel.boundingBox())?.height ?? 0
  const said = () => phone.top.getByText('阅读理解').textContent()

  const low = await height()
  await phone.swipe([180, 700], [180, 600], 100)
  await expect.poll(height).toBeGreaterThan(low + 60)
  const middle = await height()
  await phone.tap('A. newspapers')
  expect(await said()).toBe(`阅读理解 A ${middle}`)

  // So far that the sheet can't follow to the end, which scrolls what it holds.
  await phone.swipe([180, 700], [180, 300], 100)
  const answer = phone.top.getByPlaceholder('请输入正确答案')
  const scrolled = () => answer.evaluate(field => field.parentElement?.parentElement?.scrollTop ?? 0)
  expect(await scrolled()).toBeGreaterThan(0)
  const high = await height()
  expect(high).toBeLessThan(812 * 0.6)

  await answer.tap()
  await phone.page.locator('iframe[title=module]').evaluate(frame => {
    frame.style.height = '560px'
  })
  await expect.poll(async () => (await phone.top.boundingBox())?.height).toBe(560)
  expect(await height()).toBe(high)
  await phone.close()
})

test('a sheet that is pulled down closes without a choice', async () => {
  const phone = await Phone.open({ sample: 'sheets' })
  await phone.tap('年级')
  const sheet = phone.top.locator('section')
  await sheet.waitFor()
  // Until it has come up.
  await expect.poll(async () => Math.round((await sheet.boundingBox())?.y ?? 0)).toBeLessThan(640)
  await phone.swipe([180, 650], [180, 690], 100)
  await phone.top.getByText('七年级').waitFor()
  await phone.swipe([180, 680], [180, 790])
  await phone.top.getByText('阅读理解 null').waitFor()
  await phone.close()
})
