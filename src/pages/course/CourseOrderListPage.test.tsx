import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { CourseOrderListPage } from './CourseOrderListPage.tsx'
import { courseOrders } from './model/CourseOrderModel.ts'

test('an order that cannot be read takes none of the others away', async () => {
  const host = new FakeHost()
  logIn('1')
  const orders = [{ id: 'a', amount: 'free' }, null, { id: 'b', appCourseName: 'B', orderState: 1 }]
  host.backend = async () => ({ state: 11, data: { total: 3, pageContents: orders } })
  const { shows, view } = showScreen(new CourseOrderListPage())
  await shows('未付款B')
  await expect.poll(() => [...view.querySelectorAll('h2')].map(name => name.textContent)).toEqual(['B'])
})

/** The pupil cancels an unpaid order. */
async function cancel(replyTo: (order: { orderState: number }) => unknown) {
  const host = new FakeHost()
  logIn('1')
  const order = { id: 'b', appCourseName: 'B', orderState: 1, amount: 99 }
  host.backend = (path, body) => {
    if (path.endsWith('/cancel')) return replyTo(order)
    const { orderStateList = [] } = Object(body)
    const pageContents = orderStateList.includes(order.orderState) ? [{ ...order }] : []
    return { state: 11, data: path.endsWith('getUserOrders') ? { pageContents } : { ...order } }
  }
  const screen = showScreen(new CourseOrderListPage())
  const { tap, shows, view } = screen
  await shows('¥99')
  await tap('未付款')
  await expect.poll(() => view.querySelectorAll('h2')).toHaveLength(2)
  view.querySelector('h2')?.click()
  await tap('取消订单')
  await tap('确定')
  return { host, ...screen }
}

test('an order whose cancellation has lost its reply shows as cancelled, and leaves the lists', async () => {
  const { host, shows, navigator, button } = await cancel(order => {
    order.orderState = 3
    throw new Error('lost')
  })
  await shows('已取消')
  expect(button('提交订单')).toBeUndefined()
  expect(host.toasts).toEqual(['取消订单成功'])
  await navigator.maybePop()
  await shows('暂无订单暂无订单')
})

test('an order that was cancelled as the network went leaves the lists once it is back', async () => {
  let lose = () => {}
  const { host, shows, tap, navigator } = await cancel(order => {
    order.orderState = 3
    return new Promise((_, reject) => (lose = () => reject(new Error('lost'))))
  })
  await expect.poll(() => host.bodiesOf('/apiv2/shop/appCourseOrder/cancel')).toHaveLength(1)
  const { backend } = host
  host.backend = () => Promise.reject(new Error('no network'))
  lose()
  await expect.poll(() => host.bodiesOf(courseOrders.path)).toHaveLength(4)
  expect(host.toasts).toEqual(['取消订单失败'])
  host.backend = backend
  await navigator.maybePop()
  await tap('全部')
  await shows('暂无订单暂无订单')
})

test('who leaves while an order is being cancelled hears of no failure', async () => {
  let answer = () => {}
  const { host, shows, navigator } = await cancel(async order => {
    await new Promise<void>(resolve => (answer = resolve))
    order.orderState = 3
    return { state: 11 }
  })
  const sent = () => host.bodiesOf('/apiv2/shop/appCourseOrder/cancel')
  await expect.poll(sent).toEqual([{ orderId: 'b', userId: '1' }])
  await navigator.maybePop()
  answer()
  await shows('暂无订单暂无订单')
  expect(host.toasts).toEqual(['取消订单成功'])
})

test('an order that cannot be cancelled says so, and a parent can still pay it', async () => {
  const { host, button, tap } = await cancel(() => ({ state: 30, note: '订单无法取消' }))
  await expect.poll(() => host.toasts).toEqual(['订单无法取消'])
  expect(button('取消订单')).toBeTruthy()
  await tap('提交订单')
  await tap('发送给家长')
  const url = 'https://pay.velmo.example/course-order?orderId=b'
  await expect.poll(() => host.callsOf('nativePath')).toMatchObject([{ arguments: { url } }])
})
