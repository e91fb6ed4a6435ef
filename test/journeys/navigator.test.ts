import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

test('a covered screen keeps its state and its place, and the system back button leaves the top one', async () => {
  const phone = await Phone.open({ sample: 'navigation', system: 'ios' })
  const heading = (number: number) => phone.top.getByRole('heading', { name: `Screen ${number}` })
  const list = phone.screen.locator('h1').first().locator('..')

  await list.evaluate(element => element.scrollTo(0, 60))
  await phone.tap('Push')
  await heading(2).waitFor()
  await phone.tap('Push')
  await heading(3).waitFor()
  await phone.tap('Pop')
  await phone.top.getByText('Result: 3').waitFor()
  expect(await phone.back()).toBe(true)
  await heading(1).waitFor()
  expect(await list.evaluate(element => element.scrollTop)).toBe(60)

  await phone.tap('Dialog')
  await phone.top.getByText('Dialog 1').waitFor()
  expect(await phone.back()).toBe(true)
  await phone.screen.getByText('Dialog 1').waitFor({ state: 'detached' })
  expect(await phone.back()).toBe(false)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('on iOS a page follows the finger from the left edge, and leaves or falls back', async () => {
  const phone = await Phone.open({ sample: 'navigation', system: 'ios' })
  const heading = (number: number) => phone.top.getByRole('heading', { name: `Screen ${number}` })
  await phone.tap('Push')
  await heading(2).waitFor()
  await phone.page.waitForTimeout(500)
  await phone.swipe([5, 500], [25, 500])
  await phone.page.waitForTimeout(400)
  expect((await heading(2).boundingBox())?.x).toBe(
    (await phone.screen.locator('h1').first().boundingBox())?.x,
  )
  // A finger that goes down scrolls, wherever it began.
  await phone.swipe([5, 200], [250, 600])
  await phone.page.waitForTimeout(400)
  expect(await heading(2).isVisible()).toBe(true)
  const place = async () => (await phone.screen.locator('h1').first().boundingBox())?.x
  const rest = await place()
  // The page below shows beside the one that the finger holds, which falls back.
  const swipe = phone.swipe([5, 500], [100, 500], 800)
  await expect.poll(() => phone.screen.locator('h1').first().isVisible()).toBe(true)
  await swipe
  await phone.page.waitForTimeout(400)
  expect(await phone.screen.locator('h1').first().isVisible()).toBe(false)
  // The second swipe comes while the page still moves out.
  await phone.swipe([5, 500], [300, 500])
  await phone.swipe([5, 500], [200, 500])
  await heading(1).waitFor()
  await phone.page.waitForTimeout(400)
  expect(await place()).toBe(rest)
  await phone.screen.getByText('Screen 2').waitFor({ state: 'detached' })
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a page does not hang under the finger when what was touched is redrawn', async () => {
  const phone = await Phone.open({ sample: 'navigation', system: 'ios' })
  await phone.tap('Push')
  const heading = phone.top.getByRole('heading', { name: 'Screen 2' })
  const content = phone.screen.locator('[data-route]').nth(1).locator('[data-route-content]')
  for (const [end, shift] of [
    [120, 0],
    [300, null],
  ] as const) {
    await heading.waitFor()
    await content.evaluate(page => {
      const spinner = document.createElement('div')
      spinner.style.cssText = 'position: absolute; inset: 0'
      spinner.addEventListener('touchmove', () => spinner.remove())
      page.append(spinner)
    })
    await phone.swipe([5, 500], [end, 500], 200)
    await phone.page.waitForTimeout(400)
    const place = await content.evaluateAll(
      ([page]) => page && new DOMMatrix(getComputedStyle(page).transform).e,
    )
    expect(place ?? null).toBe(shift)
  }
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a field that takes the focus while its page moves in does not shift the page', async () => {
  const phone = await Phone.open({ sample: 'navigation', system: 'ios' })
  await phone.tap('Push')
  const screen = phone.screen.locator('[data-route]').nth(1)
  const shifts = await screen.evaluate(async page => {
    const field = document.createElement('input')
    page.querySelector('h1')?.append(field)
    field.focus()
    const seen = [page.scrollLeft]
    for (let frame = 0; frame < 10; frame++) {
      await new Promise(requestAnimationFrame)
      seen.push(page.scrollLeft)
    }
    return seen
  })
  expect(Math.max(...shifts)).toBe(0)
  await phone.close()
})
