import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { AddAccountSuccess } from '@/common/events/AddAccountSuccess.ts'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { FinishItem } from '@/common/events/FinishItem.ts'
import { LoginSuccess } from '@/common/events/LoginSuccess.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { hostEvents } from './hostEvents.ts'

const anna = { id: '1001', loginAccount: 'anna' }
const userKey = 'UserData_Student_VelMo'
const tell = hostEvents(() => true)

let host: FakeHost
let events: object[]
const listening = EnentBusUtils.eventBus.on().subscribe(event => events.push(event))

beforeEach(() => {
  host = new FakeHost()
  events = []
  UserContext.shared.userData = null
})

afterAll(() => listening.unsubscribe())

test('practice that the host finished is told with what the host knows of it', async () => {
  await tell('finishTask', '{"id":"1"}')
  await tell('finishTask', { id: '2' })
  await tell('finishItem', '{"groupId":"g"}')
  await vi.waitFor(() => expect(events).toHaveLength(3))
  expect(events).toEqual([
    new FinishHomeworkTask({ data: { id: '1' } }),
    new FinishHomeworkTask({ data: { id: '2' } }),
    new FinishItem('g'),
  ])
  await expect(tell('finishTask', '{"id')).rejects.toThrow(SyntaxError)
  expect(await tell('unknown' as never, null)).toBeNull()
  expect(await tell('check_route_stack', null)).toBe(2)
})

test('words that were read aloud in the host count for the pupil who is logged in', async () => {
  UserContext.shared.userData = UserData.fromJson(anna)
  const points = { falliblePoints: { words: ['apple'] }, qualifiedPoints: { words: ['pear'] } }
  await tell('saveWordError', { itemId: 'i', data: { source: 1, ...points } })
  const stored = JSON.parse(String(host.store.get('WordErrorCache_1001_i')))
  expect(stored.data).toMatchObject({ studentId: '1001', ...points })
})

test.each(['loginSuccess', '{"event":"loginSuccess"}', { event: 'loginSuccess' }])(
  'a log-in told as %j follows the reload',
  async args => {
    await tell('userDataChanged', args)
    host.store.set(userKey, anna)
    await tell('userDataChanged', args)
    expect(UserData.loggedUserData?.id).toBe(anna.id)
    await vi.waitFor(() => expect(events).toEqual([new LoginSuccess()]))
  },
)

test('an added account is kept at its place among the others', async () => {
  await tell('addAccountSuccess', null)
  await new Promise(resolve => setTimeout(resolve, 250))
  const ben = { id: '1002', loginAccount: 'ben' }
  const damaged = { id: '1003' }
  for (const userData of [anna, damaged, JSON.stringify(ben), { ...anna, realName: 'Anna' }]) {
    await tell('addAccountSuccess', { userData })
    await new Promise(resolve => setTimeout(resolve, 250))
  }
  await vi.waitFor(() => expect(events).toHaveLength(3))
  expect(events[0]).toBeInstanceOf(AddAccountSuccess)
  host.store.set(userKey, { id: '1004', loginAccount: 'cleo' })
  await tell('addAccountSuccess', null)
  await vi.waitFor(() =>
    expect(host.store.get('AccountCache')).toMatchObject([
      { userData: { id: anna.id, realName: 'Anna' } },
      { userData: ben },
      { userData: { id: '1004' } },
    ]),
  )
})
