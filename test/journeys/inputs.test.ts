import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

const output = (phone: Phone, card: string) =>
  phone.top.getByRole('region', { name: card, exact: true }).locator('output')

/** The middle of an element, in logical pixels of the phone. */
async function placeOf(phone: Phone, element: Locator): Promise<[x: number, y: number]> {
  const frame = await phone.page.locator('iframe[title=module]').boundingBox()
  const box = await element.boundingBox()
  if (!frame || !box) throw new Error('not on the screen')
  return [box.x - frame.x + box.width / 2, box.y - frame.y + box.height / 2]
}

test('a field takes the focus, what an input method composes, and no more than it may hold', async () => {
  const phone = await Phone.open({ sample: 'fields' })
  const field = phone.top.getByPlaceholder('例如：不一班')
  await expect.poll(() => field.evaluate(element => element === document.activeElement)).toBe(true)
  const session = await phone.page.context().newCDPSession(phone.page)
  const compose = (text: string) =>
    session.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })
  await compose('san')
  await phone.page.keyboard.insertText('三年')
  await phone.page.keyboard.insertText('级二班长')
  await expect.poll(() => field.inputValue()).toBe('三年级二班长')
  await phone.page.keyboard.type('了')
  await phone.page.keyboard.press('Enter')
  await expect.poll(() => output(phone, '班级').textContent()).toBe('三年级二班长|三年级二班长')
  expect(await field.evaluate(element => element === document.activeElement)).toBe(false)
  await phone.close()
})

test('a knob follows the finger to the ends, and the pager around it stays', async () => {
  const phone = await Phone.open({ sample: 'meters' })
  const value = () => output(phone, '进度').textContent()
  const line = phone.top.getByRole('progressbar').last()
  const [middle, y] = await placeOf(phone, line)
  const start = middle + (0.3 - 0.5) * 2 * (middle - 40)
  await phone.swipe([start, y], [10, y])
  await expect.poll(value).toBe('0% 1')
  await phone.swipe([50, y], [middle, y])
  await expect.poll(value).toBe('50% 2')
  await phone.swipe([middle, y], [370, y])
  await expect.poll(value).toBe('100% 3')

  await phone.top.getByRole('switch', { name: '译文' }).tap()
  await phone.top.getByRole('switch', { name: '译文', checked: true }).waitFor()
  await phone.top.getByRole('switch', { name: '跟读' }).click()
  await phone.top.getByRole('switch', { name: '速读', checked: true }).waitFor()
  await phone.shot('meters')
  await phone.close()
})

test('moving pictures play once, each time anew, and a missing one ends too', async () => {
  const phone = await Phone.open({ sample: 'celebration' })
  const ends = () => phone.top.locator('output').textContent()
  await phone.tap('点赞')
  await expect.poll(ends).toBe('1')
  await phone.shot('celebration-begin')
  await expect.poll(ends, { timeout: 5000 }).toBe('3')
  await phone.shot('celebration')
  await phone.tap('点赞')
  await expect.poll(ends, { timeout: 5000 }).toBe('6')
  await phone.close()
})
