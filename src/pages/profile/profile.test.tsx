import 'fake-indexeddb/auto'
import { beforeEach, expect, test } from 'vitest'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { AccountSettingPage } from './AccountSettingPage.tsx'
import { ProfilePage } from './ProfilePage.tsx'
import { ReportPage } from './ReportPage.tsx'

const amy = { id: 'amy', loginAccount: 'amy@home', clazzId: 'c1', phone: '138' }
const visitor = { id: 'visitor', loginAccount: 'visitor', name: 'Guest' }
const guestNote = '您现在是游客身份，请登录后再使用此功能。'

let host: FakeHost
const hostPages = () => host.callsOf('nativePath').map(({ page }) => page)
const logIn = (user: object | null) => UserData.refreshLoggedUserData(UserData.fromJson(user))

beforeEach(() => {
  host = new FakeHost({ nativePath: () => ({ data: true }) })
  UserContext.shared.userData = null
})

test.each([
  ['nobody', null, '游客模式账号：--------', true],
  ['the visitor', visitor, 'Guest账号：--------', false],
  ['a review account', { ...amy, id: 'review-ios' }, 'amy@home账号：amy@home', false],
])('the tab for %s', async (_, user, name, hasCard) => {
  logIn(user)
  const { view, shows, tap, button } = showScreen(new ProfilePage())
  await shows(name)
  expect(view.textContent?.includes('开通VELMO英语会员')).toBe(hasCard)
  const isGuest = !user || user.id === 'visitor'
  expect(view.textContent?.includes('立即登录')).toBe(isGuest)
  expect(button('调试工具')).toBeUndefined()
  await tap('成绩查询（旧版本）')
  if (isGuest) await shows(guestNote)
  else await expect.poll(hostPages).toEqual(['profile.oldReviewScore'])
})

test('nobody is told to buy a study card before the server has said that they have none', async () => {
  logIn(amy)
  const { view, shows } = showScreen(new ProfilePage())
  await shows('VELMO英语会员')
  expect(view.textContent).not.toContain('开通')
  host.backend = () => ({ state: 11, data: {} })
  await UserData.refreshVoucherOfLastCard()
  await shows('开通VELMO英语会员')
})

test('the tab follows its pupil, who needs a class for events', async () => {
  host.store.set('VLUserDefaults_Key_DebugToolsManageCache', { showDebugTools: true })
  const { shows, tap } = showScreen(new ProfilePage())
  await shows('游客模式')
  await shows('调试工具')
  logIn({ ...amy, realName: 'Amy', clazzId: 'null' })
  await shows('Amy账号：amy@home')
  await tap('我的活动')
  await expect.poll(() => host.toasts).toEqual(['需要加入班级才能查看活动哦'])
  logIn({ ...amy, clazzId: 'c1' })
  await tap('我的活动')
  await expect.poll(() => host.bodiesOf('/searchClazzPage')).toMatchObject([{ clazzId: 'c1' }])
})

test.each([
  ['is cleared', {}, '清除缓存成功'],
  ['stays in the host', { deleteAllCache: () => new Error('busy') }, '清除缓存失败，请重试'],
])('a cache that %s', async (_, answers, text) => {
  logIn(amy)
  Object.assign(host.replies, {
    allKey: () => ({ data: [] }),
    deleteAllCache: () => ({ data: true }),
    ...answers,
  })
  const { tap } = showScreen(new ProfilePage())
  await tap('清除缓存')
  await tap('清除')
  await expect.poll(() => host.toasts).toEqual([text])
})

const school = '学校'
test.each([
  ['in a class', {}, school, '已经加入班级，不能更改所在学校信息'],
  ['who has changed before', { clazzId: null }, school, '一年只能更改一次学校，现在还不能更改'],
  ['who may change', { clazzId: 'null', schoolChange: 1 }, school, 'account.changeSchool'],
  ['without a class', { clazzId: '' }, '班级', 'account.joinClazz'],
  ['with a class', {}, '班级', '一年只能更换一次班级！是否确定加入新的班级？'],
  ['with a phone', {}, '修改密码', 'account.changePassword'],
  ['whose phone is "null"', { phone: 'null' }, '修改密码', '当前账号未绑定手机号，暂时无法修改密码'],
  ['whose phone is "null"', { phone: 'null' }, '手机号', 'account.bindPhone'],
])('the account of a pupil %s: %j, %s', async (_, more, row, outcome) => {
  logIn({ ...amy, ...more })
  const { view, shows } = showScreen(new AccountSettingPage())
  await shows(row)
  ;[...view.querySelectorAll('button')].find(each => each.textContent?.startsWith(row))?.click()
  if (outcome.startsWith('account.')) await expect.poll(hostPages).toEqual([outcome])
  else await shows(outcome)
})

test('a report reaches customer service once, and stays when it does not', async () => {
  logIn(amy)
  const sent: unknown[] = []
  let reply: unknown = { state: 30, note: '维护中' }
  host.backend = (path, body) => {
    if (path.endsWith('/feedback')) sent.push(body)
    return path.endsWith('/feedback') ? reply : { state: 99 }
  }
  const { view, tap, closed, button } = showScreen(new ReportPage())
  await expect.poll(() => view.querySelector('textarea')).toBeTruthy()
  const field = view.querySelector('textarea')
  if (field) field.value = 'Somebody is rude'
  field?.dispatchEvent(new Event('input', { bubbles: true }))
  await expect.poll(() => view.textContent).toContain('还可输入34个字')
  await tap('提交')
  button('提交')?.click()
  await expect.poll(() => host.toasts).toEqual(['维护中'])
  expect(sent).toEqual([expect.objectContaining({ content: 'Somebody is rude', photos: '', userId: 'amy' })])
  reply = { state: 11 }
  logIn(null)
  await expect.poll(() => button('提交')?.click() ?? view.textContent).toContain(guestNote)
  await tap('取消')
  logIn(amy)
  await expect.poll(() => button('提交')?.click() ?? host.toasts).toContain('提交成功')
  await closed
  expect(sent).toHaveLength(2)
})
