import { beforeEach, expect, test } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import { EventsTaskModel } from './EventsTaskModel.ts'
import { EventsWorksModel } from './EventsWorksModel.ts'

let host: FakeHost

const day = 24 * 60 * 60_000
const inDays = (days: number) => new Date(Date.now() + days * day).toLocaleString('sv')
const event = (more: object) => {
  const known = EventsTaskModel.fromJson({ id: 'e1', activityMaterialType: 'VIDEO', ...more })
  if (!known) throw new Error('no event')
  return known
}
const running = { beginAt: inDays(-1), endAt: inDays(1) }

const pupil = (more: object = {}) =>
  UserData.fromJson({ id: '7', loginAccount: 'amy', realName: 'Amy', ...more })

beforeEach(() => {
  host = new FakeHost()
  VLAppContext.shared.refreshContextByData({ requestPublicHeaders: { udid: 'u 1' } })
  UserData.refreshLoggedUserData(pupil({ sessionId: 'secret-session' }))
})

test.each([
  ['not yet', { beginAt: inDays(1), endAt: inDays(2) }, '活动未开始'],
  ['with a blank between date and time', { beginAt: inDays(-1), endAt: inDays(1).replace(' ', 'T') }, null],
  ['over', { beginAt: inDays(-2), endAt: inDays(-1) }, '活动已结束'],
  ['without an end', { beginAt: inDays(-2), endAt: '' }, '活动未开始'],
  ['with an end that is no date', { beginAt: inDays(-2), endAt: 'soon' }, null],
  ['with a beginning that is no date', { beginAt: 'soon', endAt: inDays(1) }, '活动未开始'],
  ['for others', { ...running, allowJoin: false }, '很遗憾你未入围，无法参赛哦'],
])('an event that is %s', (_name, dates, refusal) => {
  expect(event(dates).refusesEntry()).toBe(refusal !== null)
  expect(host.toasts).toEqual(refusal === null ? [] : [refusal])
})

test('what cannot be read of an event or an entry leaves the rest', () => {
  const dates = { beginAt: '2024-03-05 08:00:00', endAt: '2024-03-19 20:00:00' }
  expect(event({ title: 'Kites', studentCount: 'many', ...dates })).toMatchObject({
    title: 'Kites',
    studentCount: null,
    period: '2024/03/05~2024/03/19',
  })
  expect(EventsTaskModel.fromJson({ id: 'e1', activityMaterialType: 'reading' })).toBeNull()
  expect([{}, { id: '' }, { id: 'null' }, 'w1'].map(json => EventsWorksModel.fromJson(json))).toEqual(
    Array(4).fill(null),
  )
  expect(EventsWorksModel.fromJson({ id: 'w1', score: '87.5', rank: {} })).toMatchObject({
    score: 87.5,
    rank: null,
    likesUserList: [],
  })
})

test('likes are sent one at a time, with a photo also for a pupil who has none', async () => {
  const work = new EventsWorksModel('w1')
  work.totalLikes = 3
  const user = pupil({ head: 'null' })
  const likes = await Promise.all([
    work.likeOrNot(event(running), true, user),
    work.likeOrNot(event(running), true, user),
  ])
  expect(likes).toEqual([true, false])
  expect(work).toMatchObject({ totalLikes: 4, likesFlag: true })
  const [sent, ...others] = host.callsOf('request').map(({ body }) => JSON.parse(String(body)))
  expect(others).toEqual([])
  expect(sent).toMatchObject({ materialId: 'w1', studentId: '7', likesFlag: true })
  expect(sent.headPhotoUrl).toMatch(/student_default\.png$/)
})

test.each([
  ['over', { ...running, endAt: inDays(-0.5) }, () => null, '活动已结束'],
  ['refused', running, () => ({ state: 30, note: '维护中' }), '维护中'],
  ['offline', running, () => Promise.reject(new Error('offline')), '网络开了小差~'],
])('a like that is %s changes nothing, and says why', async (_name, dates, reply, toast) => {
  host.backend = reply
  const work = new EventsWorksModel('w1')
  expect(await work.likeOrNot(event(dates), true, pupil())).toBe(false)
  expect([work.totalLikes, work.likesFlag]).toEqual([null, null])
  await expect.poll(() => host.toasts).toContain(toast)
})

test('a shared link and its log have no session', async () => {
  const work = Object.assign(new EventsWorksModel('w1'), { userId: '9' })
  const link = work.shareURL(event(running), 'm1', '7')
  expect(link).toMatch(
    /\/student\/reading\?activityWorksId=w1&worksActivityId=e1&shareType=VIDEO&materialId=m1&studentId=9&userId=7&udid=u\+1$/,
  )
  const logs = () => host.callsOf('SendLog').map(({ log }) => String(log))
  await expect.poll(logs).toContain(`活动分享链接: ${link}`)
  expect([link, ...logs()].join()).not.toContain('secret-session')
})
