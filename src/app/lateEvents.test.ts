import { expect, test, vi } from 'vitest'
import { hostEvents } from './hostEvents.ts'

const heard: unknown[] = []
let isOffline = true
vi.mock('./hostEventActions.ts', () => {
  if (isOffline) throw new Error('No network')
  return { hostEventActions: { finishItem: (args: unknown) => heard.push(args) } }
})

test('events whose code does not come at once are heard later, in their order', async () => {
  const tell = hostEvents(() => true)
  const first = tell('finishItem', 1)
  await new Promise(resolve => setTimeout(resolve, 100))
  isOffline = false
  await Promise.all([first, tell('finishItem', 2)])
  expect(heard).toEqual([1, 2])
})
