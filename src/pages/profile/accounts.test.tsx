import { beforeEach, expect, test } from 'vitest'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { LoginSuccess } from '@/common/events/LoginSuccess.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { AccountSetting_ChangeProfilePhotoPage as PhotoPage } from './AccountSetting_ChangeProfilePhotoPage.tsx'
import { AccountSwitchPage } from './AccountSwitchPage.tsx'

const userKey = 'UserData_Student_VelMo'
const amy = {
  id: 'amy',
  loginAccount: 'amy@home',
  realName: 'Amy',
  sessionId: 'session-1',
  passWord: 'apple',
}
const ben = { id: 'ben', loginAccount: 'ben', realName: 'null', passWord: 'banana' }
const turned = (text: unknown) => [...String(text)].reverse().join('')
const stored = (user: object, passWord: string) => ({
  userData: { ...user, passWord: `protected:${turned(passWord)}` },
})

let host: FakeHost
let logIn: (body: unknown) => unknown
/** Of the account with that name. */
const rowOf = (name: string) =>
  [...document.querySelectorAll('button')].find(each => each.textContent?.startsWith(name))
const moment = (time = 50) => new Promise(resolve => setTimeout(resolve, time))

/** Of the next calls of a method, so many fail. */
function failNext(method: string, times: number, isMeant: (args: object) => boolean = () => true) {
  const answer = host.replies[method]
  let left = times
  host.replies[method] = args => {
    if (left > 0 && isMeant(args)) {
      left -= 1
      return new Error('busy')
    }
    return answer?.(args)
  }
}

beforeEach(() => {
  host = new FakeHost({
    protect: ({ value }) => turned(value),
    reveal: ({ value }) => turned(value),
  })
  logIn = () => ({ state: 11, data: { userInfo: { ...ben, sessionId: 'session-2' } } })
  host.backend = (path, body) => {
    if (path === '/user/login/account') return logIn(body)
    // The study card never comes.
    return path.endsWith('getNoticeContent') ? new Promise(() => {}) : { state: 11, data: true }
  }
  host.store.set('AccountCache', [stored(amy, 'apple'), stored(ben, 'banana')])
  host.store.set(userKey, amy)
  UserData.refreshLoggedUserData(UserData.fromJson(amy))
})

test('a tap changes to another account, whatever is slow or fails once', async () => {
  const told: string[] = []
  const listening = EnentBusUtils.eventBus.on(LoginSuccess).subscribe(() => told.push('module'))
  host.replies.userDataChanged = () => told.push('host')
  failNext('reveal', 1)
  failNext('Cache', 1, args => Object(args).cache === 'set')
  let body: unknown
  const answer = logIn
  logIn = sent => {
    body = sent
    return answer(sent)
  }
  const { shows, navigator } = showScreen(new AccountSwitchPage())
  await shows('ben')
  rowOf('ben')?.click()
  rowOf('ben')?.click()
  await expect.poll(() => navigator.routes).toHaveLength(1)
  expect(body).toMatchObject({ loginAccount: 'ben', password: 'banana' })
  expect(UserData.loggedUserData).toMatchObject({ id: 'ben', sessionId: 'session-2' })
  expect(host.store.get(userKey)).toMatchObject({ id: 'ben', passWord: 'protected:ananab' })
  await expect.poll(() => [...told].sort()).toEqual(['host', 'module'])
  expect(
    host.callsOf('request').filter(({ url }) => String(url).endsWith('/user/login/account')),
  ).toHaveLength(1)
  expect(JSON.stringify(host.callsOf('SendLog'))).not.toMatch(/banana|apple|session-\d/)
  listening.unsubscribe()
})

test.each([
  [
    'a host that does not take the new pupil',
    () => failNext('Cache', 2, args => Object(args).cache === 'set'),
    '账号切换失败',
  ],
  [
    'a full phone',
    () => {
      const { Cache } = host.replies
      host.replies.Cache = args => (Object(args).cache === 'set' ? false : Cache?.(args))
    },
    '账号切换失败',
  ],
  ['a server that refuses', () => (logIn = () => ({ state: 30, note: '密码错误' })), '密码错误'],
  ['a lost network', () => (logIn = () => Promise.reject(new Error('no network'))), '网络开了小差'],
])('%s leaves the pupil as they are', async (_, fault, text) => {
  const { shows, navigator } = showScreen(new AccountSwitchPage())
  await shows('ben')
  fault()
  rowOf('ben')?.click()
  await expect.poll(() => host.toasts.join()).toContain(text)
  expect(UserData.loggedUserData?.id).toBe('amy')
  expect(host.store.get(userKey)).toMatchObject({ id: 'amy' })
  expect(navigator.routes).toHaveLength(2)
})

test('whoever leaves while the log-in is under way stays the same pupil, and hears of no failure', async () => {
  let answer = (_: unknown) => {}
  logIn = () => new Promise(resolve => (answer = resolve))
  const { shows, navigator } = showScreen(new AccountSwitchPage())
  await shows('ben')
  rowOf('ben')?.click()
  await expect.poll(() => host.callsOf('request').length).toBeGreaterThan(0)
  navigator.pop()
  answer({ state: 11, data: { userInfo: ben } })
  await moment(200)
  expect(UserData.loggedUserData?.id).toBe('amy')
  expect(host.toasts).toEqual([])
})

test('an account is taken off with a long press, and one that is full takes no more', async () => {
  const others = ['c', 'd', 'e'].map(id => stored({ id, loginAccount: id }, 'cherry'))
  host.store.set('AccountCache', [stored(amy, 'apple'), stored(ben, 'banana'), ...others])
  failNext('protect', 10)
  const { shows, hides, tap } = showScreen(new AccountSwitchPage())
  await shows('ben')
  await tap('添加孩子账号')
  await shows('一台设置最多只能添加5个账号')
  await tap('我知道了')
  const remove = async () => {
    rowOf('ben')?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
    await shows('确定要删除该账号吗')
    await tap('确定')
    await hides('确定要删除该账号吗')
  }
  // An account that the phone could not take off is there again for another try.
  failNext('Cache', 2, args => Object(args).cache === 'set')
  await remove()
  await expect.poll(() => host.toasts).toEqual(['删除失败，请重试'])
  await expect.poll(() => rowOf('ben')).toBeTruthy()
  await remove()
  await expect.poll(() => host.store.get('AccountCache')).toHaveLength(4)
  expect(host.store.get('AccountCache')).toMatchObject([
    { userData: { id: 'amy', sessionId: null, passWord: 'protected:elppa' } },
    ...others,
  ])
  await tap('添加孩子账号')
  await expect.poll(() => host.callsOf('login')).toHaveLength(1)
})

test.each(['waits', 'leaves at once'])(
  'a photo is the next one everywhere when the pupil %s; odd entries cost only themselves',
  async way => {
    const albums = [
      { categoryName: 'null', headPhotoList: ['http://a/0'] },
      { categoryName: 'Animals', headPhotoList: ['http://a/1', 'http://a/2', 7, 'http://a/3'] },
      { categoryName: 'Nobody', headPhotoList: [] },
      7,
      { categoryName: 'Late', headPhotoList: ['http://a/4'] },
    ]
    const saved: unknown[] = []
    host.backend = async (path, body) => {
      if (path.endsWith('editBasicInfo')) {
        saved.push(body)
        await moment()
      }
      return { state: 11, data: { allHeadPhoto: albums } }
    }
    const user = UserData.loggedUserData
    if (!user) throw new Error('Nobody is logged in')
    const { shows, view, tap, button, closed, navigator } = showScreen(new PhotoPage(user))
    await shows('Animals')
    expect(view.querySelectorAll('[role=tab]')).toHaveLength(1)
    expect([button('头像2') && true, button('头像3')]).toEqual([true, undefined])
    await tap('确定')
    await tap('头像2')
    await tap('确定')
    await expect.poll(() => saved).toEqual([{ studentId: 'amy', headPhoto: 'http://a/2' }])
    if (way === 'leaves at once') await navigator.maybePop()
    await closed
    await expect.poll(() => UserData.loggedUserData?.head).toBe('http://a/2')
    const withPhoto = { userData: { id: 'amy', head: 'http://a/2', passWord: 'protected:elppa' } }
    await expect
      .poll(() => host.store.get('AccountCache'))
      .toMatchObject([withPhoto, { userData: { id: 'ben' } }])
    await expect.poll(() => host.store.get(userKey)).toMatchObject({ head: 'http://a/2' })

    // The host has logged in another pupil, the same one anew or nobody, of which the module does not know yet.
    for (const next of [ben, { ...amy, sessionId: 'session-3' }, null]) {
      host.store.set(userKey, next)
      await UserData.loggedUserData?.refreshCache()
      await moment()
      expect(host.store.get(userKey)).toEqual(next)
    }
  },
)
