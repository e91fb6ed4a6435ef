import { expect, test } from 'vitest'
import { FinishExam } from '@/common/events/FinishExam.ts'
import { FinishItem } from '@/common/events/FinishItem.ts'
import { GlobalEventBus } from './GlobalEventBus.ts'

const turn = () => new Promise(resolve => setTimeout(resolve))

class NamedItem extends FinishItem {}

test('listeners get the events of their class, in order and after the code that fires', async () => {
  const bus = new GlobalEventBus()
  const heard: object[] = []
  bus.on(FinishItem).subscribe(event => heard.push(event))
  const events = [new FinishItem('g1'), new FinishExam(), new NamedItem('g2')]
  for (const event of events) bus.fire(event)
  expect(heard).toEqual([])
  const late: object[] = []
  bus.on().subscribe(event => late.push(event))
  await turn()
  expect(heard).toEqual([events[0], events[2]])
  expect(late).toEqual([])
})

test('a listener that has gone hears no event that is still on its way', async () => {
  const bus = new GlobalEventBus()
  const heard: object[] = []
  const subscription = bus.on().subscribe(event => heard.push(event))
  bus.fire(new FinishExam())
  subscription.unsubscribe()
  await turn()
  expect(heard).toEqual([])
})

test.each([
  ['{"groupId":"g1","itemId":"i9"}', 'g1'],
  [{ groupId: 'g1' }, 'g1'],
  [{}, null],
  ['{"groupId":', null],
  [7, null],
])('the group of a finished item in %j is %j', (payload, groupId) => {
  expect(FinishItem.fromJson(payload).groupId).toBe(groupId)
})
