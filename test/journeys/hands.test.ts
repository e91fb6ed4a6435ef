import { expect, test } from 'vitest'
import { Hands } from './Hands.ts'
import { Phone } from './Phone.ts'

const [thumb, left, right] = [1, 2, 3]

async function openPages() {
  const phone = await Phone.open({ sample: 'pager' })
  const taps = (card: number) => phone.top.locator(`[data-card="${card}"] button`)
  const hasTaps = (card: number, count: number) =>
    expect.poll(() => taps(card).textContent()).toBe(`Taps ${count}`)
  return { phone, hands: await Hands.on(phone), taps, hasTaps }
}

test('a thumb that holds the tablet takes no tap and no swipe from the other fingers', async () => {
  const { phone, hands, taps, hasTaps } = await openPages()
  await hands.down(thumb, [3, 500])
  await hands.tap(right, taps(1))
  await hasTaps(1, 1)
  await hands.tap(right, taps(1), 600)
  await hasTaps(1, 2)
  await hands.down(right, [320, 400])
  await hands.move(right, [300, 400], [250, 400], [200, 400], [150, 400], [80, 400])
  await hands.up(right)
  await hands.up(thumb)
  await expect.poll(() => phone.top.locator('output').textContent()).toBe('start1 to2 end1-2 ')

  // Both thumbs type: the second comes down before the first has left.
  await hands.down(left, phone.top.getByRole('button', { name: 'locked' }))
  await hands.down(right, taps(2))
  await hands.up(left)
  await hands.up(right)
  await phone.top.getByRole('button', { name: 'locked', pressed: true }).waitFor()
  await hasTaps(2, 1)

  // Two that part zoom: the one that stays has tapped on nothing.
  await hands.down(right, taps(2))
  await hands.down(left, [200, 500])
  await hands.move(left, [260, 600])
  await hands.up(right)
  await hands.up(left)
  await phone.page.waitForTimeout(300)
  await hasTaps(2, 1)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a slow tap is one tap, whether the web view makes a click of it or not', async () => {
  const { phone, hands, taps, hasTaps } = await openPages()
  await hands.tap(right, taps(1), 600)
  await phone.page.waitForTimeout(200)
  await hasTaps(1, 1)

  await phone.page.addInitScript(() =>
    addEventListener('click', event => event.isTrusted && event.stopImmediatePropagation(), true),
  )
  await phone.page.getByRole('button', { name: 'Restart module' }).click()
  await phone.top.getByRole('button', { name: 'Taps 0' }).waitFor()
  await hands.tap(right, taps(1), 600)
  await hasTaps(1, 1)
  // As with a quick tap, the button need not be hit to the pixel.
  const frame = await phone.page.locator('iframe[title=module]').boundingBox()
  const { x = 0, y = 0 } = (await taps(1).boundingBox()) ?? {}
  await hands.tap(right, [x - (frame?.x ?? 0) - 4, y - (frame?.y ?? 0) + 8], 600)
  await hasTaps(1, 2)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a finger that stops what rolls taps on nothing, however long it rests', async () => {
  const { phone, hands, taps, hasTaps } = await openPages()
  const card = phone.top.locator('[data-card="1"]')
  // A button as long as the page, wherever the finger lands.
  await taps(1).evaluate(button => Object.assign(button.style, { width: '100%', height: '3000px' }))
  await hands.down(right, [200, 700])
  await hands.move(right, [200, 650], [200, 560], [200, 450], [200, 320])
  await hands.up(right)
  const thrown = await card.evaluate(({ scrollTop }) => scrollTop)
  await expect.poll(() => card.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(thrown)
  await hands.tap(right, [200, 500], 600)
  await phone.page.waitForTimeout(200)
  await hasTaps(1, 0)
  await hands.tap(right, [200, 500], 600)
  await hasTaps(1, 1)
  await phone.close()
})

test('a slow tap does not reach what something else has covered meanwhile', async () => {
  const { phone, hands, taps, hasTaps } = await openPages()
  await hands.down(thumb, [3, 500])
  await hands.down(right, taps(1))
  await phone.top.locator('[data-card="1"]').evaluate(card => {
    const cover = document.createElement('div')
    cover.style.cssText = 'position: fixed; inset: 0; z-index: 9'
    card.ownerDocument.body.append(cover)
    setTimeout(() => cover.remove(), 500)
  })
  await hands.up(right)
  await phone.page.waitForTimeout(600)
  await hasTaps(1, 0)

  // A picture that makes way for another one, such as the wave of a recording, takes no tap along.
  await taps(1).evaluate(button => {
    const wave = document.createElement('i')
    button.style.position = 'relative'
    wave.style.cssText = 'position: absolute; inset: 0'
    wave.ontouchstart = () => setTimeout(() => wave.remove(), 40)
    button.append(wave)
  })
  await hands.tap(right, taps(1))
  await hasTaps(1, 1)
  await phone.close()
})

test('screens that come take taps beside a thumb that has slipped', async () => {
  const phone = await Phone.open({ sample: 'navigation' })
  const hands = await Hands.on(phone)
  await hands.down(thumb, [370, 600])
  await hands.move(thumb, [370, 590], [370, 575], [370, 560])
  for (const number of [2, 3]) {
    await hands.tap(right, phone.top.getByRole('button', { name: 'Push' }))
    await phone.top.getByRole('heading', { name: `Screen ${number}` }).waitFor()
  }
  await phone.close()
})

test('two thumbs on one card open it once', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await phone.tap('课程')
  const card = phone.top.getByRole('button', { name: /限时特惠.*听说考试/ }).first()
  await card.waitFor()
  await phone.page.waitForTimeout(500)
  const hands = await Hands.on(phone)
  await hands.down(left, card)
  await hands.down(right, card)
  await hands.up(left)
  await hands.up(right)
  await phone.arrivedAt('CourseEnrollmentPage')
  await phone.page.waitForTimeout(500)
  expect(await phone.screen.locator('[data-route=CourseEnrollmentPage]').count()).toBe(1)
  await phone.close()
})

test('on iOS a thumb at the edge takes no page away while others tap', async () => {
  const phone = await Phone.open({ sample: 'navigation', system: 'ios' })
  await phone.tap('Push')
  await phone.top.getByRole('heading', { name: 'Screen 2' }).waitFor()
  const hands = await Hands.on(phone)
  await hands.down(thumb, [5, 500])
  await hands.down(right, [340, 400])
  await hands.move(thumb, [14, 500])
  await hands.up(right)
  await phone.page.waitForTimeout(400)
  await phone.top.getByRole('heading', { name: 'Screen 2' }).waitFor()
  await hands.up(thumb)
  await phone.close()
})

test('on iOS a thumb at the edge does not leave an exercise when another finger is on the line of its film', async () => {
  const phone = await Phone.open({ pupil: 'junior', system: 'ios' })
  await phone.openHomework()
  await phone.top.getByRole('button', { name: '第三单元综合练习' }).first().tap()
  await phone.top.getByRole('button', { name: '音标计划练习' }).first().tap()
  await phone.arrivedAt('PhoneticPracticePage')
  const line = phone.top.getByRole('progressbar', { name: '播放进度' })
  await line.waitFor()
  const hands = await Hands.on(phone)
  await hands.down(thumb, [5, 600])
  await hands.tap(right, line)
  await phone.page.waitForTimeout(500)
  await phone.arrivedAt('PhoneticPracticePage')
  await phone.close()
})

test('a tap beside a thumb leaves the text field first, which may have an answer to keep', async () => {
  const phone = await Phone.open({ sample: 'fields' })
  const field = phone.top.getByPlaceholder('请输入正确答案')
  const hasFocus = () => field.evaluate(element => element === document.activeElement)
  const hands = await Hands.on(phone)
  await hands.down(thumb, [370, 700])
  await hands.tap(right, field)
  await expect.poll(hasFocus).toBe(true)
  await hands.tap(right, phone.top.getByRole('region', { name: '班级' }).locator('output'))
  await expect.poll(hasFocus).toBe(false)
  await phone.close()
})
