import type { Locator } from 'playwright-core'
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

test('a thumb that holds the tablet takes no tap and no swipe from the other fingers', async () => {
  const phone = await Phone.open({ sample: 'pager' })
  const taps = (card: number) => phone.top.locator(`[data-card="${card}"] button`)
  const session = await phone.page.context().newCDPSession(phone.page)
  const frame = await phone.page.locator('iframe[title=module]').boundingBox()
  const finger = (id: number, x: number, y: number) => ({
    id,
    x: (frame?.x ?? 0) + x,
    y: (frame?.y ?? 0) + y,
  })
  const on = async (id: number, button: Locator) => {
    const { x = 0, y = 0, width = 0, height = 0 } = (await button.boundingBox()) ?? {}
    return { id, x: x + width / 2, y: y + height / 2 }
  }
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { id: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: touchPoints as never })

  const thumb = finger(1, 3, 500)
  await touch('touchStart', thumb)
  for (const count of [1, 2]) {
    const other = await on(2, taps(1))
    await touch('touchStart', thumb, other)
    await touch('touchEnd', other)
    await expect.poll(() => taps(1).textContent()).toBe(`Taps ${count}`)
  }
  for (const x of [300, 250, 200, 150, 80]) await touch('touchMove', thumb, finger(2, x, 400))
  await touch('touchEnd', finger(2, 80, 400))
  await touch('touchEnd', thumb)
  await expect.poll(() => phone.top.locator('output').textContent()).toBe('start1 to2 end1-2 ')

  // Both thumbs type: the second comes down before the first has left.
  const [left, right] = [await on(1, phone.top.getByRole('button', { name: 'locked' })), await on(2, taps(2))]
  await touch('touchStart', left)
  await touch('touchStart', left, right)
  await touch('touchEnd', left)
  await touch('touchEnd', right)
  await phone.top.getByRole('button', { name: 'locked', pressed: true }).waitFor()
  await expect.poll(() => taps(2).textContent()).toBe('Taps 1')

  // Two that part zoom: the one that stays has tapped on nothing.
  await touch('touchStart', right)
  await touch('touchStart', right, finger(1, 200, 500))
  await touch('touchMove', right, finger(1, 260, 600))
  await touch('touchEnd', right)
  await touch('touchEnd', finger(1, 260, 600))
  await phone.page.waitForTimeout(300)
  expect(await taps(2).textContent()).toBe('Taps 1')
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a slow tap is one tap, whether the web view makes a click of it or not', async () => {
  const phone = await Phone.open({ sample: 'pager' })
  const taps = phone.top.locator('[data-card="1"] button')
  const frame = await phone.page.locator('iframe[title=module]').boundingBox()
  const tapSlowly = async () => {
    const { x = 0, y = 0, width = 0, height = 0 } = (await taps.boundingBox()) ?? {}
    const place: [number, number] = [x + width / 2 - (frame?.x ?? 0), y + height / 2 - (frame?.y ?? 0)]
    await phone.swipe(place, place, 600)
    await phone.page.waitForTimeout(200)
  }
  await tapSlowly()
  expect(await taps.textContent()).toBe('Taps 1')

  await phone.page.addInitScript(() =>
    addEventListener('click', event => event.isTrusted && event.stopImmediatePropagation(), true),
  )
  await phone.page.getByRole('button', { name: 'Restart module' }).click()
  await phone.top.getByRole('button', { name: 'Taps 0' }).waitFor()
  await tapSlowly()
  expect(await taps.textContent()).toBe('Taps 1')
  expect(phone.errors).toEqual([])
  await phone.close()
})
