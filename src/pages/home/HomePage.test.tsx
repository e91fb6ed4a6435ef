import { createRoot, type Root } from 'react-dom/client'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { LoginSuccess } from '@/common/config/LoginSuccess.ts'
import { NavigationHome } from '@/common/events/NavigationHome.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ScopeContext } from '@/toolkit/BuildContext.ts'
import { Navigator } from '@/toolkit/Navigator.ts'
import { HomePage } from './HomePage.tsx'

const bagsPath = '/homework/findBagListV2ForHomePage'
const summaryPath = '/apiv2/student/home/homePage'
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
  let answer = (_: unknown) => {}
  replies[bagsPath] = new Promise(resolve => {
    answer = resolve
  })
  new LoginSuccess().fireEvent()
  await expect.poll(() => host.callsOf('request').length, patience).toBeGreaterThan(8)
  replies[bagsPath] = bag('Unit 2')
  logIn('ben')
  new LoginSuccess().fireEvent()
  await sees('Unit 2')
  answer(bag('Unit 1', '1'))
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(view.textContent).toContain('Unit 2')
  expect(UserData.loggedUserData?.clazzId).toBe('c1')
})

test('another city brings other modules, and leaves the tasks as they are', async () => {
  await sees('Unit 1')
  const module = { id: 'm', name: '单词训练', moduleClassify: 3, moduleContentType: 13 }
  const [unknown, damaged] = [
    { name: '教辅', moduleClassify: 2, moduleContentType: 5 },
    { ...module, name: 7 },
  ]
  const channel = { channelKey: 'channel-YBKW_V3', moduleList: [damaged, unknown, module] }
  replies = { [modulesPath]: { state: 11, data: [channel, { channelKey: 'x', moduleList: [module] }] } }
  logIn('amy', { cityId: '2' })
  EnentBusUtils.eventBus.fire(new NavigationHome())
  await sees('热门推荐单词训练')
  expect(view.textContent).toMatch(/Unit 1.*热门推荐单词训练$/)
})

test('a summary that says nothing of mock exams leaves what is known', async () => {
  const news = { recentMsgNotice: { lastMessageContent: 'Hello', newMessageCount: 2 } }
  replies[summaryPath] = { state: 11, data: { ...news, mockExamNotice: { unfinishedMockExamCount: 3 } } }
  new LoginSuccess().fireEvent()
  await sees('线上模考3')
  replies = { [summaryPath]: { state: 11, data: { recentMsgNotice: null } }, [bagsPath]: bag('Unit 3') }
  new LoginSuccess().fireEvent()
  await sees('Unit 3')
  expect(view.textContent).toContain('线上模考3')
})
