import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

const statistics = '/apiv2/common/statistics/dataCollect'
const open = (phone: Phone, args: unknown) => phone.call('velmoStudent.Route', 'setInitRoute', args)
const shell = (phone: Phone) => phone.top.getByRole('button', { name: '备考' })

const events = async (phone: Phone) =>
  (await phone.requests(statistics)).flatMap(data =>
    Object(data).loadImgStat.map((each: { eventType: string }) => each.eventType),
  )

test.each([
  { args: '/page_home', reports: [] },
  { args: { path: '/page_home', id: 'l1' }, reports: ['EXPOSURE'] },
  { args: { path: '/page_webview', id: 'l1' }, reports: [] },
  { args: { path: '/page_course_enrollment', url: '' }, reports: [] },
])('$args leads to the tabs', async ({ args, reports }) => {
  const phone = await Phone.open({ start: 'no page', pupil: 'junior' })
  await phone.screen.getByRole('progressbar').waitFor()
  await open(phone, args)
  await shell(phone).waitFor()
  await expect.poll(() => events(phone)).toEqual(reports)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test.each([
  { path: '/page_webview', url: 'https://h5.velmo.example/launch' },
  { path: '/page_course_enrollment', url: '7001' },
])('$path stands before the tabs: the way back leads to them and not out of the module', async route => {
  const phone = await Phone.open({ start: 'no page', pupil: 'junior' })
  await phone.screen.getByRole('progressbar').waitFor()
  await open(phone, { ...route, id: 'l1' })
  await phone.top.getByRole('button', { name: '返回' }).waitFor()
  await expect.poll(() => events(phone)).toEqual(['CLICK', 'EXPOSURE'])
  expect(await phone.back()).toBe(true)
  await shell(phone).waitFor()
  expect(await phone.back()).toBe(false)
  await phone.close()
})

test('a page before the tabs whose code does not come has a way on and back', async () => {
  const phone = await Phone.open({ start: 'no page', pupil: 'junior' })
  const code = '**/CourseEnrollmentPage*.js'
  await phone.page.route(code, route => route.abort())
  await phone.screen.getByRole('progressbar').waitFor()
  const start = { path: '/page_course_enrollment', url: '7001' }
  await open(phone, start)
  await phone.tap('返回')
  await shell(phone).waitFor()
  await open(phone, start)
  await phone.top.getByRole('button', { name: '加载失败，点击重试' }).waitFor()
  await phone.page.unroute(code)
  await phone.tap('加载失败，点击重试')
  await phone.top.getByRole('button', { name: /立即报名/ }).waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('an unknown page and a closed module leave the spinner, and a slow older choice changes nothing', async () => {
  const phone = await Phone.open({ start: 'no page' })
  await phone.screen.getByRole('progressbar').waitFor()
  await open(phone, { path: '/page_elsewhere' })
  await phone.next('flutter_vlBaseMC_plugin', 'Cache', { delay: 600 })
  const slow = open(phone, '/page_home')
  await phone.call('velmoStudent.Route', 'onDestroy')
  await slow
  await phone.page.waitForTimeout(900)
  expect(await shell(phone).count()).toBe(0)
  expect(await phone.screen.getByRole('progressbar').count()).toBe(1)

  const appContext = { requestPublicHeaders: { release: 'newer' } }
  await open(phone, { path: '/page_home', appContext })
  await phone.tap('生词本')
  await phone.top.getByRole('button', { name: '返回' }).waitFor()
  const lastRequest = async () => (await phone.calls('velmoStudent.Http', 'request')).at(-1)?.args
  await expect.poll(lastRequest).toMatchObject({ headers: appContext.requestPublicHeaders })
  await phone.call('velmoStudent.Route', 'onDestroy')
  await expect.poll(() => phone.screen.locator('[data-route]').count()).toBe(1)
  await shell(phone).waitFor({ state: 'detached' })
  await phone.close()
})

test('a host that answers with errors, broken JSON or not at all still gets its page', async () => {
  const phone = await Phone.open({ start: 'no page' })
  await phone.screen.getByRole('progressbar').waitFor()
  const plugin = 'flutter_vlBaseMC_plugin'
  await phone.next(plugin, 'Cache', { error: { code: 'broken', message: 'no store' }, times: 3 })
  await phone.next(plugin, 'SendLog', { error: { code: 'broken', message: 'no log' }, times: 50 })
  await phone.next('velmoStudent.Method', 'loadPublicData', { raw: '{"kind":"reply","id":$id,"value":{' })
  await phone.next('velmoStudent.Method', 'reportCrashError', {
    error: { code: 'broken', message: 'no reports' },
    times: 9,
  })
  await open(phone, '/page_home')
  await shell(phone).waitFor()

  await phone.call('velmoStudent.Route', 'onDestroy')
  await phone.next(plugin, 'Cache', { silent: true })
  await open(phone, '/page_home')
  await shell(phone).waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('an error that nobody catches is reported once, with the feature in which it happened', async () => {
  const phone = await Phone.open()
  await phone.tap('课程')
  await phone.screen.locator('body').evaluate(() => void setTimeout(() => Promise.reject(new Error('lost'))))
  const reports = () => phone.calls('velmoStudent.Method', 'reportCrashError')
  await expect.poll(async () => (await reports()).length).toBe(1)
  expect((await reports())[0]?.args).toMatchObject({ message: 'ModuleKey: course\nError: Error: lost' })
  await phone.close()
})
