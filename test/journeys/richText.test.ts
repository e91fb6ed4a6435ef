import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

const focused = (phone: Phone) =>
  phone.screen.locator('body').evaluate(() => document.activeElement?.getAttribute('aria-label'))

test('a pupil fills in blanks, in English and in Chinese, and the action key leads on', async () => {
  const phone = await Phone.open({ sample: 'richTextFill' })
  const blank = (number: number) => phone.top.getByRole('textbox', { name: `填空${number}` })
  const log = phone.top.locator('output')
  const { keyboard } = phone.page

  // A tap on the number reaches the field too.
  await phone.top.getByText('1', { exact: true }).tap()
  await keyboard.type('oclock')
  for (let step = 0; step < 5; step++) await keyboard.press('ArrowLeft')
  await keyboard.type("'")
  await keyboard.type('x')
  await keyboard.press('Backspace')
  expect(await blank(1).inputValue()).toBe("o'clock")
  expect(await log.textContent()).toBe('')

  await keyboard.press('Enter')
  expect(await focused(phone)).toBe('填空2')
  await phone.page.waitForTimeout(350)
  expect(await log.textContent()).toBe("1 done o'clock 回答正确")

  await blank(5).tap()
  const method = await phone.page.context().newCDPSession(phone.page)
  const compose = (text: string) =>
    method.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })
  await compose('ti')
  await compose('ti zu qiu')
  await method.send('Input.dispatchKeyEvent', { type: 'keyDown', key: 'Enter', windowsVirtualKeyCode: 229 })
  expect(await focused(phone)).toBe('填空5')
  await method.send('Input.insertText', { text: '踢足球' })
  expect(await blank(5).inputValue()).toBe('踢足球')

  // Coming back, the pupil writes on behind the text.
  await blank(1).tap({ position: { x: 3, y: 8 } })
  await keyboard.type('!')
  expect(await blank(1).inputValue()).toBe("o'clock!")
  expect((await log.textContent())?.split('\n')).toEqual([
    "1 done o'clock 回答正确",
    '2 left null 未作答',
    '5 left 踢足球 回答正确',
  ])

  await phone.tap('检查')
  expect(await blank(5).isDisabled()).toBe(true)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a tap on a word tells the word without its punctuation', async () => {
  const phone = await Phone.open({ sample: 'richTextScored' })
  const tapped = phone.top.locator('output')
  await phone.tap('Twinkle')
  expect(await tapped.textContent()).toBe('Twinkle')
  await phone.tap('Little')
  expect(await tapped.textContent()).toBe('Little')
  await phone.close()
})
