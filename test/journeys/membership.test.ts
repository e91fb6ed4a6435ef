import { afterEach, expect, test } from 'vitest'
import { Phone } from './Phone.ts'

let phone: Phone

afterEach(async () => {
  expect(phone.errors).toEqual([])
  await phone.close()
})
const toast = (text: string) => phone.page.getByText(text).waitFor()
const tab = (name: string) => phone.top.getByRole('tab', { name }).tap()
const orders = () => phone.top.locator('article:visible')

/** From the list of cards on offer up to the sheet for the parents. */
async function order(grade: string) {
  await phone.tap(grade)
  await phone.see('家长管控')
}

test('a page whose code does not come can be opened later', async () => {
  phone = await Phone.open({ sample: 'membership', pupil: 'withoutCard' })
  const code = '**/VipListPage*.js'
  await phone.page.route(code, route => route.abort())
  await phone.tap('我的学习卡')
  await toast('加载失败，请稍后重试')
  await phone.page.unroute(code)
  await phone.tap('我的学习卡')
  await phone.see('未开通学习卡')
})

test('a pupil without a card orders one, a parent pays, and the card is there', {
  timeout: 60_000,
}, async () => {
  phone = await Phone.open({ sample: 'membership', pupil: 'withoutCard' })
  await phone.tap('升级会员，查看评测详情')
  await phone.tap('确定')
  await phone.see('未开通学习卡')
  await phone.tap('立即开通 ›')
  await phone.top.getByRole('radio', { name: /学期卡/ }).tap()

  // What the server says to a refusal is enough.
  const path = '/apiv2/shop/order/createOrder'
  await phone.trouble({ path, raw: JSON.stringify({ state: 30, note: '该学习卡已下架' }) })
  await phone.tap('立即开通')
  await phone.tap('七年级')
  await toast('该学习卡已下架')
  expect(await phone.page.getByText('生成订单失败').count()).toBe(0)

  // Nothing is ordered before the grade is known, nor twice.
  await phone.trouble({ path, drop: true })
  await phone.tap('立即开通')
  await phone.tap('七年级')
  await toast('生成订单失败，请稍后重试')
  await phone.tap('立即开通')
  await order('八年级')
  expect(await phone.requests(path)).toEqual([{ userId: '1005', productId: 'card-term', gradeId: 2 }])

  // A copied link leaves the page as it is, also after a look at another app.
  await phone.tap('直接复制')
  await toast('复制成功')
  await phone.tap('立即开通')
  await order('八年级')
  await phone.tap('发送给家长')
  const popup = phone.page.waitForEvent('popup')
  await phone.page.getByRole('button', { name: 'Open the link' }).click()
  const payment = await popup
  await payment.getByRole('heading', { name: '支付成功' }).waitFor()
  await payment.close()
  const [share] = await phone.calls('velmoStudent.Method', 'nativePath')
  expect(share?.args).toEqual({
    page: 'wx.share',
    arguments: {
      type: 'URL',
      url: expect.stringMatching(/^https:\/\/pay\.velmo\.example\/shop-order\?orderId=[\w-]+$/),
      title: '点击进入完成订单',
      description: null,
      filePath: null,
    },
  })

  // The order whose link was copied is the one that has been paid.
  await expect.poll(() => orders().count()).toBe(1)
  await tab('已付款')
  await expect.poll(() => orders().count()).toBe(1)
  await phone.back()
  await phone.see('英语学习卡（学期卡）')
  await phone.see(/到期$/)
})

test('course orders come page by page and can be cancelled; amounts keep up', {
  timeout: 60_000,
}, async () => {
  phone = await Phone.open({ sample: 'membership', pupil: 'junior' })
  await phone.tap('我的订单')
  await phone.see('英语学习卡（年卡）')
  await tab('课程')
  const cards = phone.top.locator('button:visible', { hasText: '订单号' })
  await cards.first().waitFor()
  await tab('未付款')
  await expect.poll(() => cards.count()).toBe(6)

  const detailPath = '/apiv2/shop/appCourseOrder/getOrderDetail'
  await phone.trouble({ path: detailPath, status: 500 })
  await cards.first().tap()
  await toast('加载订单详情失败')
  const reduced = { id: 'x', orderState: 1, orderSequence: '77', amount: '88.5', coverUrl: 5 }
  await phone.trouble({ path: detailPath, raw: JSON.stringify({ state: 11, data: reduced }) })
  await phone.tap('加载失败，点击重试')
  await phone.see('订单编号：77')
  await phone.back()
  await phone.see('¥88.5')

  await cards.nth(1).tap()
  await phone.tap('提交订单')
  await phone.tap('关闭')
  await phone.tap('取消订单')
  await phone.tap('确定')
  await toast('取消订单成功')
  await expect.poll(() => cards.count()).toBe(5)

  const listPath = '/apiv2/shop/appCourseOrder/getUserOrders'
  expect(await phone.requests(listPath)).toEqual(
    [[1, 2], [1], [1, 2], [1]].map(orderStateList => ({
      userId: '1001',
      orderStateList,
      page: 1,
      pageSize: 20,
    })),
  )
  await tab('全部')
  await phone.trouble({ path: listPath, drop: true })
  const footer = (text: string) => phone.top.getByText(text).locator('visible=true')
  await footer('上拉加载').scrollIntoViewIfNeeded()
  await footer('加载失败！点击重试！').tap()
  await footer('没有更多数据了!').waitFor()
  const pages = (await phone.requests(listPath)).map(body => Object(body).page)
  expect(pages).toEqual([1, 1, 1, 1, 2])
})

test('nobody can look at the cards but not order, and a bad network is no empty shop', async () => {
  phone = await Phone.open({ sample: 'membership' })
  await phone.trouble({ path: '/apiv2/shop/product/findList', drop: true })
  await phone.tap('会员')
  await phone.tap('加载失败，点击重试')
  await phone.top.getByRole('radio').first().tap()
  await phone.tap('立即开通')
  await phone.see('您现在是游客身份，请登录后再使用此功能。')
  await phone.tap('取消')
  await phone.back()
  await phone.tap('我的订单')
  await phone.see('暂无订单')
  await phone.back()

  await phone.trouble({ path: '*', drop: true, times: 9 })
  await phone.page.getByLabel('Log in as').selectOption({ label: '欧阳若曦 (withoutCard)' })
  await phone.tap('我的订单')
  await phone.see('加载失败，点击重试')
})
