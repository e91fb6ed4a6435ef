import { beforeEach, describe, expect, test, vi } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import type { JsonMap } from '@/platform/json.ts'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { NetConfig } from '@/plugins/net/core/NetConfig.ts'
import { UserData } from './UserData.ts'
import { VLAppContext } from './VLAppContext.ts'

const userKey = 'UserData_Student_VelMo'
const cardPath = '/apiv2/student/home/getNoticeContent'
const anna = { id: '1001', loginAccount: 'anna', sessionId: 's1', schoolId: '7', passWord: 'p1' }
const ben = { id: '1002', loginAccount: 'ben', sessionId: 's2' }
const card = { id: 'c1', voucherCode: 'v1', productType: 1, expireStatus: false }

const turned = (text: unknown) => [...String(text)].reverse().join('')

let host: FakeHost
let requests: unknown[]
let answerCard: () => unknown

beforeEach(() => {
  requests = []
  answerCard = () => ({ state: 11, data: card })
  host = new FakeHost({
    'velmoStudent.System protect': ({ value }) => turned(value),
    'velmoStudent.System reveal': ({ value }) => turned(value),
  })
  host.backend = (path, body) => {
    requests.push({ path, body })
    return answerCard()
  }
  host.store.set('loadPublicData', { host: 'app.velmo.example', requestPublicHeaders: { udid: 'u1' } })
  UserContext.shared.userData = null
})

/** Waits for the study card too. */
async function logIn(user: JsonMap) {
  host.store.set(userKey, JSON.stringify(user))
  const fetching = vi.spyOn(UserData, 'refreshVoucherOfLastCard')
  await UserData.refreshFromNative()
  await Promise.all(fetching.mock.results.map(each => each.value))
  fetching.mockRestore()
}

describe('the record', () => {
  test.each([
    [{ id: '' }, null],
    [{ loginAccount: 'null' }, null],
    [{ phone: 138 }, null],
    [{ type: '3' }, 3],
    [{ type: 'x' }, null],
  ])('with %j', (change, type) => {
    expect(UserData.fromJson({ ...anna, ...change })?.type ?? null).toBe(type)
  })

  test.each([
    ['phone', { ...anna, phone: 138 }],
    ['id', { loginAccount: 'anna' }],
    ['JSON', '{"id":"1001",'],
  ])('that logs nobody in says why in the log: %s', async (reason, record) => {
    host.store.set(userKey, record)
    expect(await UserData.refreshFromNative()).toBeNull()
    const errors = host.callsOf('flutter_vlBaseMC_plugin SendLog').filter(({ logType }) => logType === 'E')
    expect(errors).toEqual([expect.objectContaining({ log: expect.stringContaining(reason) })])
  })

  test('is written as it was read, and its text holds no password', () => {
    const stored = { ...anna, gradeId: '2', examineeNum: 'e9', cityName: '广州' }
    const user = UserData.fromJson(stored)
    expect(user?.toJson()).toMatchObject(stored)
    expect(Object.keys(user?.toJson() ?? {})).toHaveLength(25)
    expect(String(user)).toContain('e9')
    expect(String(user)).not.toContain('p1')
    expect(user).toMatchObject({ gradeId: '7', location: '广州初中' })
    expect(user?.copyWith({ head: 'h' }).toJson()).toEqual({ ...user?.toJson(), head: 'h' })
  })

  test('tells lists of contents what to show', () => {
    expect(UserData.paramKeys(null)).toEqual({ gradeTypeId: 8, gradeId: 8, provinceId: 440000, cityId: -1 })
    const junior = new UserData({ id: '5', loginAccount: 'c', gradeId: '7', provinceId: '110000' })
    expect(UserData.paramKeys(junior)).toMatchObject({ gradeId: 7, provinceId: 110000, cityId: 440100 })
    expect(UserData.paramKeys(junior).studentId).toBe('5')
  })
})

test('a log-in carries the session into requests, and a log-out takes it and the pupil out again', async () => {
  await logIn(anna)
  expect(NetConfig.shared.config).toMatchObject({ userId: '1001', schoolId: '7', sessionId: 's1' })
  expect(VLAppContext.shared.requestPublicHeaders).toEqual({ udid: 'u1', authToken: 's1' })
  expect(requests).toEqual([{ path: cardPath, body: { userId: '1001', schoolId: '7' } }])
  expect(UserData.loggedUserData?.lastVoucher).toMatchObject({ id: 'c1', studentId: '1001' })

  host.store.delete(userKey)
  expect(await UserData.refreshFromNative()).toBeNull()
  expect(UserData.loggedUserData).toBeNull()
  expect(NetConfig.shared.config).toMatchObject({ userId: null, schoolId: null, sessionId: null })
  expect(VLAppContext.shared.requestPublicHeaders).toEqual({ udid: 'u1' })
})

test('the session stays when the host tells its headers anew', async () => {
  await logIn(anna)
  await VLAppContext.shared.refreshContext()
  expect(VLAppContext.shared.requestPublicHeaders).toEqual({ udid: 'u1', authToken: 's1' })
})

test('of two refreshes the later one counts, however slow the host is with the first', async () => {
  const read = host.replies.Cache
  let answer: ((record: unknown) => void) | null = null
  host.replies.Cache = args =>
    args.key === userKey && !answer ? new Promise(resolve => (answer = resolve)) : read?.(args)
  const first = UserData.refreshFromNative()
  await vi.waitFor(() => expect(answer).toBeTruthy())
  const second = UserData.refreshFromNative()
  setTimeout(() => answer?.(anna), 50)
  await Promise.all([first, second])
  expect(UserData.loggedUserData).toBeNull()
})

test.each([
  ['loses', () => new Promise(() => {})],
  ['fails', () => new Error('busy')],
])('a host that %s one answer does not leave the pupil logged out', async (_how, fault) => {
  vi.useFakeTimers()
  host.store.set(userKey, ben)
  const read = host.replies.Cache
  let isFirst = true
  host.replies.Cache = args => {
    if (args.key !== userKey || !isFirst) return read?.(args)
    isFirst = false
    return fault()
  }
  const refreshed = UserData.refreshFromNative()
  await vi.advanceTimersByTimeAsync(6000)
  vi.useRealTimers()
  expect((await refreshed)?.id).toBe('1002')
})

test.each(['{"id":', '[]', '{"id":7}'])('a damaged record %s logs nobody in', async stored => {
  host.store.set(userKey, stored)
  expect(await UserData.refreshFromNative()).toBeNull()
})

test('a store that fails at first costs nobody their log-in', async () => {
  host.store.set(userKey, anna)
  const get = vi.spyOn(host.store, 'get')
  for (let failure = 0; failure < 3; failure++) {
    get.mockImplementationOnce(() => {
      throw new Error('busy')
    })
  }
  expect(await UserData.refreshFromNative()).toMatchObject({ id: '1001' })
})

test('neither password nor session reach the log', async () => {
  await logIn(anna)
  const log = JSON.stringify(host.callsOf('flutter_vlBaseMC_plugin SendLog'))
  expect(log).toContain('1001')
  expect(log).not.toMatch(/p1|s1/)
})

test('the password rests protected, and goes back as it came when the host cannot protect it', async () => {
  await logIn({ ...anna, passWord: 'secret' })
  await UserData.loggedUserData?.refreshCache()
  await vi.waitFor(() => expect(host.store.get(userKey)).toMatchObject({ passWord: 'protected:terces' }))
  const user = await UserData.refreshFromNative()
  host.replies['velmoStudent.System protect'] = () => new Error('busy')
  await user?.copyWith({ head: 'panda' }).refreshCache()
  await vi.waitFor(() =>
    expect(host.store.get(userKey)).toMatchObject({ head: 'panda', passWord: 'protected:terces' }),
  )
})

describe('the study card', () => {
  const known = (age: number, studentId = '1001') => ({
    ...card,
    studentId,
    dateTimeMillisecondsOfRequest: Date.now() - age,
  })

  test.each([
    ['fresh', known(240_000), 0],
    ['five minutes old', known(300_000), 1],
    ['of another pupil', known(0, '1002'), 1],
    ['damaged', { id: 'c1' }, 1],
  ])('that is %s', async (_, stored, fetched) => {
    host.store.set('LastStudyVoucher', stored)
    await logIn(anna)
    expect(requests).toHaveLength(fetched)
    expect(UserData.loggedUserData?.lastVoucher?.id).toBe('c1')
  })

  test('stays without network, and goes when the server knows of none', async () => {
    host.store.set('LastStudyVoucher', known(600_000))
    answerCard = () => {
      throw new Error('no network')
    }
    await logIn(anna)
    expect(UserData.loggedUserData?.lastVoucher?.id).toBe('c1')
    expect(host.store.get('LastStudyVoucher')).toMatchObject({ id: 'c1' })

    answerCard = () => ({ state: 11, data: { showSchoolNotice: true } })
    expect(await UserData.refreshVoucherOfLastCard()).toBeNull()
    expect(host.store.has('LastStudyVoucher')).toBe(false)
    expect(UserData.loggedUserData?.showSchoolNotice).toBe(true)
  })

  test('of a pupil who has gone meanwhile brings them not back', async () => {
    await logIn(anna)
    let arrive: (reply: unknown) => void = () => {}
    answerCard = () => new Promise(resolve => (arrive = resolve))
    const fetching = UserData.refreshVoucherOfLastCard()
    await vi.waitFor(() => expect(requests).toHaveLength(2))
    UserData.refreshLoggedUserData(UserData.fromJson(ben))
    arrive({ state: 11, data: card })
    expect(await fetching).toBeNull()
    expect(UserData.loggedUserData?.id).toBe('1002')
  })
})

test('an ended session logs out once and asks for a new log-in', async () => {
  await logIn(anna)
  answerCard = () => ({ state: 22, note: '' })
  await Promise.all([UserData.refreshVoucherOfLastCard(), UserData.refreshVoucherOfLastCard()])
  expect(UserData.loggedUserData).toBeNull()
  expect(host.callsOf('velmoStudent.Method nativePath')).toEqual([
    { page: 'account.exit', arguments: { isReLogin: true } },
  ])
})

test('the ended session of the pupil before leaves the present one logged in', async () => {
  await logIn(anna)
  let arrive: (reply: unknown) => void = () => {}
  answerCard = () => new Promise(resolve => (arrive = resolve))
  const fetching = UserData.refreshVoucherOfLastCard()
  await vi.waitFor(() => expect(requests).toHaveLength(2))
  UserData.refreshLoggedUserData(UserData.fromJson(ben))
  arrive({ state: 22, note: '' })
  await fetching
  expect(UserData.loggedUserData?.id).toBe('1002')
})

test('a pupil who left the class is told to listeners as the same record', async () => {
  const user = UserData.fromJson({ ...anna, clazzId: 'k1', className: '一班' })
  UserData.refreshLoggedUserData(user)
  const heard: unknown[] = []
  UserContext.shared.onUserDataChanged.subscribe(each => heard.push(each))
  user?.refreshDataWhenRemoveClazzMsg()
  await vi.waitFor(() => expect(heard).toEqual([user]))
  expect(user).toMatchObject({ clazzId: null, className: null, schoolId: null })
  expect(NetConfig.shared.config?.schoolId).toBeNull()
  expect(new UserData({ id: '1', loginAccount: 'x', clazzId: 'null' }).removeClazzMsg()).toBe(false)
})
