import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

const depth = (phone: Phone) => phone.screen.locator('[data-route]').count()

/** What the screens have said of their coming and going. */
async function lifeOf(phone: Phone): Promise<string[]> {
  const logs = await phone.calls('flutter_vlBaseMC_plugin', 'SendLog')
  const texts = logs.map(({ args }) => String(Object(args).log))
  return texts.filter(text => /Lifecycle|didAppear|didDisappear/.test(text))
}

test('a screen hears that it comes, is covered, is uncovered and goes', async () => {
  const phone = await Phone.open({ sample: 'life' })
  await phone.tap('Push')
  await expect.poll(() => depth(phone)).toBe(2)
  await phone.tap('Stay')
  expect(await phone.back()).toBe(true)
  await expect.poll(() => depth(phone)).toBe(1)
  expect(await lifeOf(phone)).toEqual(
    [
      'Lifecycle - initState',
      'didAppear - isPush:true',
      'didDisappear - isPop:false',
      'Lifecycle - initState',
      'didAppear - isPush:true',
      'didAppear - isPush:false',
      'didDisappear - isPop:true',
      'Lifecycle - dispose',
    ].map(text => `LifePageState: ${text}`),
  )

  await phone.tap('Push')
  await phone.tap('Push')
  await phone.tap('To the root')
  await expect.poll(() => depth(phone)).toBe(1)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a screen that does not want to be left stays when the back button is pressed', async () => {
  const phone = await Phone.open({ sample: 'life' })
  await phone.tap('Push kept')
  await expect.poll(() => depth(phone)).toBe(2)
  expect(await phone.back()).toBe(true)
  await phone.page.waitForTimeout(400)
  expect(await depth(phone)).toBe(2)
  await phone.close()
})

test('on iOS a guarded screen is left by a long swipe from the very edge, unless it wants to stay', async () => {
  const phone = await Phone.open({ sample: 'life', system: 'ios' })
  const swipe = async (from: number, to: number) => {
    await phone.swipe([from, 500], [to, 500])
    await phone.page.waitForTimeout(500)
    return depth(phone)
  }
  await phone.tap('Push')
  await expect.poll(() => depth(phone)).toBe(2)
  expect(await swipe(12, 200)).toBe(2)
  expect(await swipe(5, 110)).toBe(2)
  expect(await swipe(5, 130)).toBe(1)
  await phone.tap('Push kept')
  await expect.poll(() => depth(phone)).toBe(2)
  expect(await swipe(5, 200)).toBe(2)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('screens that were pushed, covered and popped a hundred times leave nothing behind', async () => {
  const phone = await Phone.open({ sample: 'life' })
  const nodes = () => phone.screen.locator('html').evaluate(html => html.querySelectorAll('*').length)
  const session = await phone.page.context().newCDPSession(phone.page)
  const statesAlive = async () => {
    await session.send('HeapProfiler.collectGarbage')
    await phone.tap('Count')
    return Number(await phone.top.locator('output').textContent())
  }
  await phone.top.getByRole('button', { name: 'Push many' }).waitFor()
  const before = await nodes()
  await phone.tap('Push many')
  await phone.top.getByText('Done').waitFor()
  // The word itself is one node.
  await expect.poll(nodes).toBe(before + 1)
  // A timer or a subscription that still ran would hold its state; the last few may wait for the next drawing.
  await expect.poll(statesAlive, { timeout: 5000 }).toBeLessThan(5)
  expect(phone.errors).toEqual([])
  await phone.close()
})
