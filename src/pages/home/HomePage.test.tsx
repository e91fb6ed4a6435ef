import { createRoot, type Root } from 'react-dom/client'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { comeBackToApp } from '@/common/base/fixtures/comeBackToApp.ts'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { LoginSuccess } from '@/common/events/LoginSuccess.ts'
import { NavigationHome } from '@/common/events/NavigationHome.ts'
import { TaskBagRefresh } from '@/common/events/TaskBagRefresh.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ScopeContext } from '@/toolkit/BuildContext.ts'
import { Navigator } from '@/toolkit/Navigator.ts'
import { HomePage } from './HomePage.tsx'

const bagsPath = '/homework/findBagListV2ForHomePage'
const summaryPath = '/apiv2/student/home/homePage'
const cardPath = '/apiv2/student/home/getNoticeContent'
const modulesPath = '/apiv2/student/module/getModuleListByChannel'
const patience = { timeout: 10_000 }

let host: FakeHost
let root: Root
let view: HTMLElement
let replies: Record<string, unknown>

const logIn = (id: string, more: object = {}) =>
  UserData.refreshLoggedUserData(
    UserData.fromJson({ id, loginAccount: id, clazzId: 'c1', cityId: '1', ...more }),
  )

const bag = (name: string, isRemove = '0') => ({
  state: 11,
  data: { isRemove, bagList: [{ id: name, name }] },
})
const sees = (text: string) => expect.poll(() => view.textContent, patience).toContain(text)

const after = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))
const loads = () => host.callsOf('request').filter(({ url }) => String(url).endsWith(bagsPath)).length

beforeEach(() => {
  replies = { [bagsPath]: bag('Unit 1') }
  host = new FakeHost()
  host.backend = path => replies[path] ?? { state: 11, data: null }
  logIn('amy')
  view = document.createElement('div')
  root = createRoot(view)
  root.render(
    <ScopeContext value={{ navigator: new Navigator(), route: null }}>
      {new HomePage().toElement()}
    </ScopeContext>,
  )
})
afterEach(() => root.unmount())

test('a late reply for the pupil before neither shows nor takes the next one out of their class', async () => {
  await sees('Unit 1')
  const answers: ((reply: unknown) => void)[] = []
  const late = () => new Promise(resolve => answers.push(resolve))
  replies[bagsPath] = late()
  new LoginSuccess().fireEvent()
  await expect.poll(loads, patience).toBe(2)
  replies[bagsPath] = late()
  logIn('ben')
  new LoginSuccess().fireEvent()
  answers[0]?.(bag('Unit 1', '1'))
  await after(50)
  expect(view.textContent).not.toContain('Unit 1')
  answers[1]?.(bag('Unit 2'))
  await sees('Unit 2')
  expect(UserData.loggedUserData?.clazzId).toBe('c1')
})

test('another city brings other modules', async () => {
  await sees('Unit 1')
  const module = { id: 'm', name: '单词训练', moduleClassify: 3, moduleContentType: 13 }
  const [unknown, damaged] = [
    { name: '教辅', moduleClassify: 2, moduleContentType: 5 },
    { ...module, name: 7 },
  ]
  const channel = { channelKey: 'channel-YBKW_V3', moduleList: [damaged, unknown, module] }
  const modules = [channel, { channelKey: 'x', moduleList: [module] }]
  replies = { ...replies, [modulesPath]: { state: 11, data: modules } }
  logIn('amy', { cityId: '2' })
  EnentBusUtils.eventBus.fire(new NavigationHome())
  await sees('热门推荐单词训练')
  expect(view.textContent).toMatch(/Unit 1.*热门推荐单词训练$/)
})

test('a summary that is refused, or says nothing of mock exams, leaves what is known', async () => {
  const news = { recentMsgNotice: { lastMessageContent: 'Hello', newMessageCount: 2 } }
  replies[summaryPath] = { state: 11, data: { ...news, mockExamNotice: { unfinishedMockExamCount: 3 } } }
  new LoginSuccess().fireEvent()
  await sees('线上模考3')
  replies = { [summaryPath]: { state: 11, data: { recentMsgNotice: null } }, [bagsPath]: bag('Unit 3') }
  new LoginSuccess().fireEvent()
  await sees('Unit 3')
  expect(view.textContent).toContain('线上模考3')
  replies = { [summaryPath]: { state: 30 }, [bagsPath]: bag('Unit 4') }
  comeBackToApp()
  await sees('Unit 4')
  expect(view.textContent).toContain('线上模考3')
})

test('whoever the host names is welcomed without a log-in event, and one that follows adds no load', async () => {
  await sees('Unit 1')
  const before = loads()
  replies = { [bagsPath]: bag('Unit 2') }
  logIn('ben')
  await sees('Unit 2')
  new LoginSuccess().fireEvent()
  await after(100)
  expect(loads()).toBe(before + 1)
})

test('who joins a class has its homework at once', async () => {
  logIn('ben', { clazzId: null })
  await sees('加入班级')
  logIn('ben')
  await sees('Unit 1')
})

test('the events of a finished exercise bring one load', async () => {
  await sees('Unit 1')
  const before = loads()
  new FinishHomeworkTask().fireEvent()
  await after(10)
  EnentBusUtils.eventBus.fire(new TaskBagRefresh('b'))
  await after(200)
  expect(loads()).toBe(before + 1)
})

test('only the server says that a pupil has no study card, and is asked until it has answered', async () => {
  const none = '未开通学习卡'
  replies[cardPath] = { state: 500 }
  logIn('ben')
  await after(200)
  await sees('Unit 1')
  expect(view.textContent).not.toContain(none)
  replies[cardPath] = { state: 11, data: {} }
  new FinishHomeworkTask().fireEvent()
  await sees(none)
  // A parent has paid, of which nobody tells.
  const vipExpireDate = new Date(Date.now() + 9.5 * 24 * 60 * 60_000).toISOString()
  replies[cardPath] = {
    state: 11,
    data: { id: '1', voucherCode: '1', productType: 1, expireStatus: false, vipExpireDate },
  }
  new FinishHomeworkTask().fireEvent()
  await sees('9天后到期')
})

test('a reload without a network leaves what is shown, and comes again once the pupil is back', async () => {
  await sees('Unit 1')
  const { backend } = host
  host.backend = () => Promise.reject(new Error('no network'))
  new FinishHomeworkTask().fireEvent()
  await after(200)
  await sees('Unit 1')
  replies = { [bagsPath]: bag('Unit 2') }
  host.backend = backend
  EnentBusUtils.eventBus.fire(new NavigationHome())
  await sees('Unit 2')
})

test('a refused list of tasks stays as it was, and is not told as empty where there was none', async () => {
  await sees('Unit 1')
  const refusal = { state: 30, note: '系统繁忙' }
  replies = { [bagsPath]: refusal }
  new FinishHomeworkTask().fireEvent()
  await expect.poll(loads, patience).toBe(2)
  await after(50)
  expect(view.textContent).toContain('Unit 1')
  logIn('ben')
  await sees('加载失败，请下拉刷新')
  expect(view.textContent).not.toContain('暂无作业')
  // The refusal is not told again each time that the tab is chosen.
  replies = { [bagsPath]: bag('Unit 2') }
  const before = loads()
  EnentBusUtils.eventBus.fire(new NavigationHome())
  await after(50)
  expect(loads()).toBe(before)
  comeBackToApp()
  await sees('Unit 2')
})

test.each([
  ['another class', 'c1'],
  ['no class', null],
])(
  'who comes from %s, and is refused the list of the new one, does not read that of before',
  async (_, clazzId) => {
    logIn('ben', { clazzId })
    await sees(clazzId ? 'Unit 1' : '加入班级')
    replies = { [bagsPath]: { state: 30, note: '系统繁忙' } }
    logIn('ben', { clazzId: 'c2' })
    EnentBusUtils.eventBus.fire(new NavigationHome())
    await sees('加载失败，请下拉刷新')
    expect(view.textContent).not.toContain('Unit 1')
  },
)

test('a load that fails after the host has closed the tab raises no error', async () => {
  await sees('Unit 1')
  const errors: unknown[] = []
  const note = (error: unknown) => errors.push(error)
  process.on('unhandledRejection', note)
  let fail = () => {}
  host.backend = () => new Promise((_, reject) => (fail = () => reject(new Error('no network'))))
  new FinishHomeworkTask().fireEvent()
  await after(200)
  root.render(null)
  fail()
  await after(200)
  process.off('unhandledRejection', note)
  expect(errors).toEqual([])
})

test('a host that never tells the banners holds nothing up', async () => {
  host.store.set('basicInfo', new Promise(() => {}))
  replies = { [bagsPath]: bag('Unit 2') }
  logIn('ben')
  await sees('Unit 2')
})

test('homework for tomorrow is for today once the pupil comes back the next morning', async () => {
  onTestFinished(() => {
    vi.useRealTimers()
    vi.restoreAllMocks()
  })
  const setDate = (now: Date) => vi.useFakeTimers({ toFake: ['Date'], now })
  const turn = (state: DocumentVisibilityState) => {
    vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  setDate(new Date(2027, 0, 31, 23, 30))
  replies[bagsPath] = {
    state: 11,
    data: { bagList: [{ id: 'b', name: 'Unit 2', dateEnd: '2027-02-01 18:00:00' }] },
  }
  new LoginSuccess().fireEvent()
  await sees('明天18:00 截止')
  turn('hidden')
  setDate(new Date(2027, 1, 1, 7))
  turn('visible')
  await sees('今天18:00 截止')
})
