import { expect, test, vi } from 'vitest'
import { afterAwake } from './afterAwake.ts'

test('a limit begins anew for a phone that has slept, and ends then', () => {
  vi.useFakeTimers()
  const over = vi.fn()
  afterAwake(15_000, over)
  vi.advanceTimersByTime(14_000)
  const { now } = performance
  vi.spyOn(performance, 'now').mockImplementation(() => now.call(performance) + 60_000)
  vi.advanceTimersByTime(14_000)
  expect(over).not.toHaveBeenCalled()
  vi.advanceTimersByTime(2000)
  expect(over).toHaveBeenCalledOnce()
  vi.useRealTimers()
})
