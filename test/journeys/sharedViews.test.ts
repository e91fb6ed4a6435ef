import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

test('shared views move, shrink, turn and answer taps', async () => {
  const phone = await Phone.open({ sample: 'sharedViews' })
  const { top } = phone
  const said = () => phone.screen.locator('output').textContent()
  const banner = (index: number) => top.getByRole('button', { name: `Banner ${index}` })

  // The banner moves on by itself, until a finger turns it; after its last picture comes the first.
  await banner(1).waitFor()
  await phone.swipe([300, 130], [60, 130])
  await banner(2).tap()
  expect(await said()).toContain('banner 2')
  await banner(0).tap()
  expect(await said()).toContain('banner 0')

  const header = top.locator('[data-header]')
  expect(await header.getAttribute('data-header')).toBe('0')
  const before = await header.boundingBox()
  await phone.swipe([200, 700], [200, 350], 300)
  await expect.poll(() => header.getAttribute('data-header')).toBe('32')
  const pinned = await header.boundingBox()
  expect([pinned?.height, (before?.y ?? 0) - (pinned?.y ?? 0)]).toEqual([60, 90])

  await top.getByRole('tab', { name: '写作练习' }).tap()
  expect(await said()).toContain('tab 5')
  await top.getByRole('tab', { name: '口语', selected: false }).waitFor()

  await phone.tap('重新加载')
  await top.getByLabel('加载中').tap({ force: true })
  expect(await said()).toContain('reload')

  const size = await said()
  await phone.tap('3 张')
  await top.getByText('1 张').waitFor()
  await phone.tap('1 张')
  expect(await said()).toBe(size)

  await phone.tap('提交')
  await phone.back()
  await top.getByText('本次得分: 45.5分').waitFor()
  await top.getByText('未达到老师设定的得分率（60%）标准，作业将被打回，请重做。').waitFor()
  expect(await said()).not.toContain('closed')
  await phone.tap('确定')
  await expect.poll(said).toContain('closed')

  await phone.tap('打开')
  await top.getByText('From below').waitFor()
  await phone.back()
  await top.getByText('打开', { exact: true }).waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a list refreshes by a pull, loads each page once, says what failed and keeps its place', async () => {
  const phone = await Phone.open({ sample: 'paging' })
  const { top } = phone
  const log = () => phone.screen.locator('output').textContent()
  const header = phone.screen.getByLabel('刷新中')
  const row = (index: number) => top.locator(`[data-row="${index}"]`)
  const frame = await phone.page.locator('iframe[title=module]').boundingBox()
  const mouseTo = (x: number, y: number) => phone.page.mouse.move((frame?.x ?? 0) + x, (frame?.y ?? 0) + y)
  const toEnd = async () => {
    await mouseTo(200, 400)
    await phone.page.mouse.wheel(0, 20_000)
  }

  // The list starts a refresh by itself, and the screen asks for one as well.
  await row(0).waitFor()
  await header.waitFor({ state: 'detached' })
  expect(await log()).toBe('page1')

  await phone.swipe([200, 200], [200, 250])
  await phone.swipe([200, 200], [200, 460])
  await header.waitFor()
  await phone.shot('refreshing')
  await header.waitFor({ state: 'detached' })
  expect(await log()).toBe('page1 page1')
  expect(await phone.screen.locator('[data-pulled=down]').count()).toBe(1)

  await toEnd()
  await expect.poll(log).toBe('page1 page1 page2')
  await top.getByText('上拉加载').waitFor({ state: 'attached' })
  await toEnd()
  await row(39).waitFor()
  await expect.poll(log).toBe('page1 page1 page2 page3')
  await top.getByText('没有更多数据了!').waitFor({ state: 'attached' })
  await toEnd()
  await row(44).waitFor()
  // Rows far from the view are not there.
  expect(await row(0).count()).toBe(0)

  const before = await row(42).boundingBox()
  await row(42).tap()
  await top.getByText('Word 42').waitFor()
  await phone.tap('返回')
  await row(42).waitFor()
  await expect.poll(() => row(42).boundingBox()).toEqual(before)

  // At the end nothing follows, until the mouse pulls the list down; the row below it is not opened.
  await phone.swipe([200, 600], [200, 300])
  await phone.page.mouse.wheel(0, -20_000)
  await row(0).waitFor()
  await mouseTo(200, 200)
  await phone.page.mouse.down()
  await mouseTo(200, 300)
  await mouseTo(200, 400)
  await phone.page.mouse.up()
  await header.waitFor()
  await header.waitFor({ state: 'detached' })
  expect(await log()).toBe('page1 page1 page2 page3 page1')

  // A page that does not come can be asked for again.
  const failed = top.getByRole('button', { name: '加载失败！点击重试！' })
  await phone.tap('fail')
  await toEnd()
  await failed.waitFor()
  await phone.tap('throw')
  await failed.tap()
  await top.getByLabel('加载中').waitFor()
  await failed.waitFor()
  expect(phone.errors).toEqual(['Error: No answer'])
  await phone.swipe([200, 600], [200, 480], 300)
  await expect.poll(log).toBe('page1 page1 page2 page3 page1 page2 page2 page2')
  await row(20).waitFor({ state: 'attached' })
  await phone.close()
})

test('a grid of 1,000 tiles builds those near the view, and keeps what asks for it', async () => {
  const phone = await Phone.open({ sample: 'longGrid' })
  const scroll = (top: number) =>
    phone.top.locator('[data-grid]').evaluate((grid, to) => grid.scrollTo(0, to), top)
  const tiles = phone.top.getByRole('button')
  await phone.tap('0: 0')
  await scroll(4000)
  await phone.tap('80: 0')
  await scroll(1_000_000)
  await phone.top.getByRole('button', { name: '999: 0' }).waitFor()
  await expect.poll(() => tiles.count()).toBeLessThan(80)
  await scroll(4000)
  await phone.top.getByRole('button', { name: '80: 0' }).waitFor()
  await scroll(0)
  await phone.top.getByRole('button', { name: '0: 1', exact: true }).waitFor()
  await phone.close()
})
