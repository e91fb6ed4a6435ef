import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { VipQueryPage } from './VipQueryPage.tsx'

test('a card whose order has lost its answer is not ordered again, unless for another grade or at a lower price', async () => {
  const host = new FakeHost()
  logIn('7')
  const card = { id: 'c1', name: 'Card', price: 99 }
  const orders: object[] = []
  const paid = { id: 'paid', productId: card.id, gradeId: 1, amount: 59, orderState: 2 }
  host.backend = async (path, body) => {
    if (path.endsWith('findList')) return { state: 11, data: [{ ...card }] }
    if (path.endsWith('getUserOrders')) {
      const withPaid = Object(body).orderStateList.includes(2)
      return { state: 11, data: { pageContents: withPaid ? [paid, ...orders] : [...orders] } }
    }
    if (!path.endsWith('createOrder')) return { state: 11 }
    const id = `o${orders.length}`
    orders.unshift({ ...Object(body), id, amount: card.price, orderState: 1 })
    if (orders.length === 1) throw new Error('lost')
    return { state: 11, data: { orderId: id } }
  }
  const open = async () => {
    const screen = showScreen(new VipQueryPage())
    await expect.poll(() => screen.view.querySelector('input')).toBeTruthy()
    screen.view.querySelector('input')?.click()
    await screen.shows('¥')
    await expect.poll(() => screen.button('立即开通')?.disabled).toBe(false)
    return screen
  }
  const { tap, shows, hides } = await open()
  const order = async (grade: string) => {
    await tap('立即开通')
    await tap(grade)
  }
  await order('七年级')
  await expect.poll(() => host.toasts).toEqual(['生成订单失败，请稍后重试'])
  await hides('选择年级')
  for (const [grade, count] of [
    ['七年级', 1],
    ['八年级', 2],
    ['八年级', 2],
  ] as const) {
    await order(grade)
    await shows('家长管控')
    expect(orders).toHaveLength(count)
    await tap('关闭')
    await hides('家长管控')
  }
  card.price = 59
  const later = await open()
  await later.tap('立即开通')
  await later.tap('八年级')
  await later.shows('家长管控')
  expect(orders).toHaveLength(3)
})

test('a card is ordered although the list of orders cannot be had, but not for a pupil who was logged out', async () => {
  const host = new FakeHost()
  logIn('7')
  host.backend = path => {
    if (path.endsWith('findList')) return { state: 11, data: [{ id: 'c1', name: 'Card', price: 99 }] }
    if (path.endsWith('getUserOrders')) return { state: 30, note: '暂无订单' }
    return { state: 11, data: { orderId: 'o1' } }
  }
  const { view, tap, shows, hides, button } = showScreen(new VipQueryPage())
  await expect.poll(() => view.querySelector('input')).toBeTruthy()
  view.querySelector('input')?.click()
  await expect.poll(() => button('立即开通')?.disabled).toBe(false)
  await tap('立即开通')
  await tap('七年级')
  await shows('家长管控')
  await tap('关闭')
  await hides('家长管控')
  await tap('立即开通')
  await shows('七年级')
  UserData.refreshLoggedUserData(null)
  await tap('七年级')
  await shows('请登录后再使用此功能')
  expect(host.bodiesOf('https://shop.velmo.example/apiv2/shop/order/createOrder')).toHaveLength(1)
  expect(host.toasts).toEqual([])
  await tap('取消')
  logIn('7')
  await tap('立即开通')
  await shows('七年级')
  host.backend = () => ({ state: 22 })
  await tap('七年级')
  await hides('选择年级')
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(host.toasts).toEqual(['请重新登陆'])
})

test.each(['before the order, of which the word comes late', 'while the pupil chooses a grade'])(
  'a card that a parent has paid is not ordered again: %s',
  async moment => {
    const host = new FakeHost()
    logIn('7')
    const card = {
      id: 'v',
      voucherCode: 'c',
      productType: 1,
      expireStatus: false,
      vipExpireDate: '2099-01-01',
    }
    const isLate = moment.startsWith('before')
    let tell = () => {}
    let answer: unknown = isLate
      ? new Promise(resolve => (tell = () => resolve({ state: 11, data: card })))
      : null
    host.backend = path => {
      if (path.endsWith('findList')) return { state: 11, data: [{ id: 'c1', name: 'Card', price: 99 }] }
      return (path.endsWith('getNoticeContent') && answer) || { state: 11 }
    }
    const { view, tap, shows } = showScreen(new VipQueryPage())
    await expect.poll(() => view.querySelector('input')).toBeTruthy()
    view.querySelector('input')?.click()
    await tap('立即开通')
    await shows('七年级')
    if (!isLate) answer = { state: 11, data: card }
    await tap('七年级')
    tell()
    await shows('已付款')
    expect(host.bodiesOf('/apiv2/shop/order/createOrder')).toEqual([])
  },
)
