import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { VLTimer } from './VLTimer.ts'

const entry = 'VLTimer_allTimerCache'

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date', 'performance'] }))
afterEach(() => void vi.useRealTimers())

const pass = (milliseconds: number) => vi.advanceTimersByTime(milliseconds)

test('the time of an answer adds up over pauses and visits, until it is handed in', async () => {
  const { store } = new FakeHost()
  store.set(entry, { book: 10, other: 3 })
  const timer = new VLTimer('book')
  // Nobody waits for the time of the earlier visits.
  void timer.resumeTotalTime()
  timer.startTimer()
  pass(2500)
  timer.stopTimer({ endTimer: false })
  pass(60_000)
  expect(timer.isCounting).toBe(true)
  timer.startTimer()
  pass(750)
  expect([timer.stopTimer(), timer.isCounting]).toEqual([3250, false])

  await timer.cacheTimer()
  expect(store.get(entry)).toEqual({ book: 13.25, other: 3 })
  expect(timer.stopTimer()).toBe(13_250)

  await Promise.all([timer.clearTimerCache(), new VLTimer('third').cacheTimer()])
  expect(store.get(entry)).toEqual({ other: 3, third: 0 })
  await Promise.all([new VLTimer('other').clearTimerCache(), new VLTimer('third').clearTimerCache()])
  expect(store.has(entry)).toBe(false)
})

test.each([null, '', 'null'])('a timer with the key %j counts without the store', async key => {
  const host = new FakeHost()
  const timer = new VLTimer(key)
  timer.startTimer()
  pass(40)
  expect(timer.stopTimer()).toBe(40)
  const answers = [timer.resumeTotalTime(), timer.cacheTimer(), timer.clearTimerCache()]
  expect(await Promise.all(answers)).toEqual([false, false, false])
  expect(host.callsOf('flutter_vlBaseMC_plugin Cache')).toEqual([])
})
