import { expect, inject, test } from 'vitest'
import { Phone } from './Phone.ts'

const open = (sample: string) =>
  Phone.open({ sample: `${sample}&backend=${encodeURIComponent(inject('standins').backend)}` })

test('items are joined by lines, each with one line at most', async () => {
  const phone = await open('links')
  const item = (name: string) => phone.top.getByRole('button', { name, exact: true })
  const joined = (lines: string) => expect.poll(() => phone.top.locator('output').textContent()).toBe(lines)
  await joined('l1-r1')

  await item('小船').tap()
  await item('右1').tap()
  await joined('l2-r1')
  // Another item of the same column takes the place of the picked one.
  await item('右3').click()
  await item('右2').click()
  expect(await item('右3').getAttribute('aria-pressed')).toBe('false')
  await item('Read here').click()
  await joined('l2-r1 r2-l3')
  expect(await phone.top.locator('[data-review] button').count()).toBe(0)
  expect(await phone.top.locator('[data-review] line').count()).toBe(3)
  expect(phone.errors).toEqual([])
  await phone.shot('links')
  await phone.close()
})

test('steps of a practice hand over what is tapped, and show what was answered', async () => {
  const phone = await open('practiceAnswers')
  const { top } = phone
  const output = top.locator('output')
  await top.getByRole('button', { name: '播放' }).first().tap()
  await expect.poll(() => output.last().textContent()).toBe('1 step.mp3')
  await top.getByRole('button', { name: '播放' }).click()
  await expect.poll(() => output.last().textContent()).toBe('2 a.mp3')
  await phone.tap('ship')
  expect(await top.getByRole('button', { name: 'ship' }).getAttribute('aria-pressed')).toBe('true')
  for (const piece of ['sh', 'i', 'p']) await phone.tap(piece)
  await expect.poll(() => output.first().textContent()).toBe('ship')
  await phone.tap('清空')
  await expect.poll(() => output.first().textContent()).toBe('')
  await phone.shot('practiceAnswers')
  await phone.close()

  const steps = await open('practiceSteps')
  await steps.top.getByText('00:12').waitFor()
  await steps.top.getByText('79.5分').waitFor()
  expect(steps.errors).toEqual([])
  await steps.close()
})
