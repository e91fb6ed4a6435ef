import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'
import { button, read, record, row } from './readAloud.ts'

const channel = 'velmoStudent.WebView'

async function openPhone() {
  const phone = await Phone.open({ sample: 'webPages' })
  const web = phone.page.frameLocator('iframe[title="web page"]')
  /** What the module has reported of its web pages: their addresses and whether they came. */
  const reports = async () => {
    const calls = await phone.calls('velmoStudent.Method', 'reportEvent')
    return calls.map(({ args }) => `${Object(args).state} ${Object(args).pagePath}`)
  }
  return { phone, web, reports }
}

test('a report lies in its place, talks to the module alone and leads on', async () => {
  const { phone, web, reports } = await openPhone()
  await phone.tap('Report with bars')
  await web.getByRole('heading', { name: '课文练习报告' }).waitFor()
  await expect.poll(reports).toEqual(['1 https://h5.velmo.example/text-exercises?userId=7'])
  // The page lies where its screen has come to rest.
  const frame = phone.page.getByTitle('module')
  const place = async () => {
    const [outer, inner] = [await frame.boundingBox(), await phone.page.getByTitle('web page').boundingBox()]
    return [(inner?.x ?? 0) - (outer?.x ?? 0), inner?.width]
  }
  await expect.poll(place).toEqual([0, 375])
  await phone.shot('report')

  // Another site, to which the page may have led, has no say.
  const [opened] = await phone.calls(channel, 'open')
  const { id } = Object(opened?.args)
  const say = (word: string, origin: string) => {
    const message = JSON.stringify({ method: 'showWord', params: { word } })
    return phone.call(channel, 'message', { id, channel: 'appReportService', message, origin })
  }
  await say('bridge', 'https://other.example')
  await say('kite', 'https://h5.velmo.example')
  await phone.top.getByRole('heading', { name: 'kite' }).waitFor()
  expect(await phone.requests('/apiv2/student/word/detailByName')).toEqual([{ name: 'kite' }])
  await phone.back()
  expect(await phone.call(channel, 'navigationRequest', { id, url: 'https://other.example' })).toBe(true)
  expect(await phone.call(channel, 'navigationRequest', { id, url: 'tel:110' })).toBe(false)
  expect(await phone.call(channel, 'navigationRequest', { id, url: 'about:srcdoc' })).toBe(true)

  await phone.tap('再做一次')
  await phone.top.getByText('again').waitFor()
  await expect.poll(() => phone.page.locator('iframe[title="web page"]').count()).toBe(0)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('an empty report gives way to its older form, and is shared without the session', async () => {
  const { phone, web, reports } = await openPhone()
  await phone.tap('Empty report')
  await web.getByRole('heading', { name: '作业报告' }).waitFor()
  expect(await phone.calls(channel, 'open')).toHaveLength(2)
  expect((await reports()).filter(line => line.includes('secret') || line.includes('/home'))).toEqual([])
  await phone.tap('分享')
  await phone.tap('分享到微信')
  const shared = async () => {
    const [call] = await phone.calls('velmoStudent.Method', 'nativePath')
    return Object(call?.args).arguments
  }
  await expect.poll(shared).toMatchObject({
    url: 'https://h5.velmo.example/home',
    title: '《第三单元》练习报告',
  })
  await phone.close()
})

test('a report for members leads to the study cards, or back', async () => {
  const { phone } = await openPhone()
  await phone.tap('Report for members')
  await phone.tap('确定')
  await phone.arrivedAt('VipListPage')
  await phone.tap('返回')
  await phone.tap('Report for members')
  await phone.tap('取消')
  await phone.top.getByRole('button', { name: 'Launch page' }).waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('pages that cannot be had are reported, and other addresses never open', async () => {
  const { phone, reports } = await openPhone()
  await phone.tap('Missing report')
  await expect.poll(reports).toEqual(['0 https://h5.velmo.example/none'])
  await phone.tap('返回')
  await phone.tap('No web address')
  await expect.poll(reports).toContain('0 javascript:alert(1)')
  expect(await phone.calls(channel, 'open')).toHaveLength(1)
  await phone.tap('返回')

  await phone.tap('Report done once')
  await phone.tap('再做一次')
  await phone.page.getByText('当前作业不允许重复作答哦~').waitFor()
  await phone.tap('退出')

  // From the page that opened the module the system's back leads into it.
  await phone.tap('Launch page')
  await phone.page.getByTitle('web page').waitFor()
  expect(await phone.back()).toBe(true)
  await phone.top.getByRole('button', { name: 'Launch page' }).waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('when the system has the page loaded anew, nothing of the former module stays in the host', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  const reload = async () => {
    await phone.screen.locator(':root').evaluate(() => location.reload())
    await expect.poll(async () => (await phone.calls('velmoStudent.System', 'ready')).length).toBe(++starts)
  }
  let starts = 1
  const openWords = async () => {
    await phone.openHomework()
    await row(phone, '七年级上册第三单元').tap()
    await row(phone, '第三单元单词').tap()
    await phone.top.getByRole('listitem').filter({ hasText: '朗读单词' }).getByRole('button').tap()
  }
  await openWords()
  await record(phone)
  await reload()
  await openWords()
  await read(phone)
  await button(phone, '我的录音').waitFor()

  const page = phone.page.locator('iframe[title="web page"]')
  const url = 'https://h5.velmo.example/launch'
  await reload()
  await phone.call('velmoStudent.Route', 'setInitRoute', { path: '/page_webview', url })
  await page.waitFor()
  await reload()
  await expect.poll(() => page.count()).toBe(0)
  expect(phone.errors).toEqual([])
  await phone.close()
})
