import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

test('pages follow the finger, refuse it and tell of every move', async () => {
  const phone = await Phone.open({ sample: 'pager' })
  const log = phone.top.locator('output')
  const card = (index: number) => phone.top.locator(`[data-card="${index}"]`)
  /** What the pager has told since the last look, once it rests. */
  const told = async () => {
    await expect.poll(() => log.textContent()).toMatch(/end\d-\d $/)
    const text = await log.textContent()
    await log.evaluate(element => element.replaceChildren())
    return text?.trim()
  }

  await phone.tap('Taps 0')
  expect(await phone.top.locator('[data-card]').count()).toBe(1)

  await phone.swipe([300, 400], [80, 405])
  expect(await told()).toBe('start1 to2 end1-2')
  expect((await card(0).count()) + (await card(3).count())).toBe(0)
  await phone.top.getByRole('button', { name: 'Taps 0' }).waitFor()

  // Less than half a page, and no throw.
  await phone.swipe([300, 400], [200, 400], 200)
  expect(await told()).toBe('start2 end2-2')

  await phone.tap('locked')
  await phone.swipe([300, 400], [50, 400])
  expect(await told()).toBe('start2 end2-2')
  await phone.swipe([60, 400], [310, 400])
  expect(await told()).toBe('start2 to1 end2-1')
  await phone.top.getByRole('button', { name: 'Taps 1' }).waitFor()

  await phone.tap('frozen')
  await phone.swipe([300, 400], [50, 400])
  await phone.swipe([60, 400], [310, 400])
  expect(await log.textContent()).toBe('')

  // The content of a page scrolls on its own, and the pager stays where it is.
  await phone.swipe([200, 600], [210, 300])
  await expect.poll(() => card(1).evaluate(element => element.scrollTop)).toBeGreaterThan(100)
  expect(await log.textContent()).toBe('start1 ')
  await log.evaluate(element => element.replaceChildren())

  // A tap while the content still rolls only stops it.
  const bouncing = phone.top.getByRole('button', { name: 'bouncing' })
  await expect
    .poll(async () => {
      await bouncing.tap()
      return bouncing.getAttribute('aria-pressed')
    })
    .toBe('true')
  await phone.swipe([350, 400], [100, 400])
  await told()
  await phone.swipe([350, 400], [100, 400])
  await told()
  expect(await log.getAttribute('data-pulled')).toBeNull()
  await phone.swipe([360, 400], [60, 400])
  expect(await told()).toBe('start3 end3-3')
  expect(await log.getAttribute('data-pulled')).toBe('yes')

  // A second tap of the same finger doesn't stop the page that the first one has called.
  await phone.tap('first')
  await phone.swipe([200, 400], [200, 400], 0)
  expect(await told()).toBe('start3 to2 to1 to0 end3-0')
  expect(phone.errors).toEqual([])
  await phone.shot('pager')
  await phone.close()
})
