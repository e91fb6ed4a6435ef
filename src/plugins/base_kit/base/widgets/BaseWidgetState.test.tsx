import { createRoot } from 'react-dom/client'
import { Subject } from 'rxjs'
import { expect, test, vi } from 'vitest'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import { StatefulWidget } from '@/toolkit/Widget.tsx'
import { BaseWidgetState } from './BaseWidgetState.tsx'

const state = new (class extends BaseWidgetState {
  override build() {
    return null
  }
})()

class Screen extends StatefulWidget {
  createState() {
    return state
  }
}

test('what a screen has started ends with it: subscriptions and frames', async () => {
  const root = createRoot(document.createElement('div'))
  root.render(new Screen().toElement())
  await expect.poll(() => state.mounted).toBe(true)

  // A phone that is unfolded has another scale.
  const build = vi.spyOn(state, 'build')
  ScreenMetrics.init()
  await expect.poll(() => build.mock.calls.length).toBe(1)

  const events = new Subject<string>()
  const heard: string[] = []
  for (const name of ['first', 'second'])
    state.vlAddStreamSubscription(
      'events',
      events.subscribe(event => heard.push(`${name} ${event}`)),
    )
  events.next('a')
  expect(heard).toEqual(['second a'])

  const frames: number[] = []
  state.bindingFirstFrame((_, count) => frames.push(count))
  state.bindingPersistentFrame((_, count) => frames.push(count * 10))
  await expect.poll(() => frames.length).toBeGreaterThan(3)
  expect(frames.filter(count => count === 1)).toEqual([1])
  expect(frames.filter(count => count > 1).slice(0, 3)).toEqual([20, 30, 40])

  root.unmount()
  await expect.poll(() => state.mounted).toBe(false)
  const last = frames.length
  state.vlAddStreamSubscription(
    'late',
    events.subscribe(event => heard.push(`late ${event}`)),
  )
  events.next('b')
  await new Promise(resolve => setTimeout(resolve, 60))
  expect([heard, frames.length]).toEqual([['second a'], last])
})
