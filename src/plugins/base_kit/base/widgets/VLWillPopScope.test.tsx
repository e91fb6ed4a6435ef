import { createRoot } from 'react-dom/client'
import { expect, onTestFinished, test, vi } from 'vitest'
import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import { Navigator } from '@/toolkit/Navigator.ts'
import { NavigatorView } from '@/toolkit/NavigatorView.tsx'
import { PageRoute } from '@/toolkit/Route.ts'
import { VLWillPopScope } from './VLWillPopScope.tsx'

function openExercise() {
  const navigator = new Navigator()
  void navigator.push(new PageRoute(() => null))
  const mayLeave = vi.fn(async () => false)
  const exercise = () => <VLWillPopScope onWillPop={mayLeave}>exercise</VLWillPopScope>
  void navigator.push(new PageRoute(exercise, { animated: false }))
  const view = document.createElement('div')
  const root = createRoot(view)
  root.render(<NavigatorView navigator={navigator} errorView={() => null} />)
  onTestFinished(() => root.unmount())
  return { navigator, mayLeave, view }
}

test('a screen asks before it is left from the moment in which it is there', async () => {
  const { navigator, mayLeave } = openExercise()
  await navigator.maybePop()
  expect(mayLeave).toHaveBeenCalledOnce()
  expect(navigator.routes.length).toBe(2)
  // The second press of two must not close the module too.
  mayLeave.mockResolvedValue(true)
  expect(await Promise.all([navigator.maybePop(), navigator.maybePop()])).toEqual([true, true])
})

test.each([
  { name: 'asks before a finger from the edge takes it away', thumb: false, asked: 1 },
  { name: 'stays when a thumb comes to rest on the edge during a tap', thumb: true, asked: 0 },
])('on an iPhone a screen also $name', async ({ thumb, asked }) => {
  vi.spyOn(DeviceSystem, 'name', 'get').mockReturnValue('ios')
  const { navigator, mayLeave, view } = openExercise()
  await new Promise(resolve => setTimeout(resolve, 100))
  const area = view.querySelector('[data-route]:not([inert]) [data-route-content] div')
  const others = thumb ? [{ clientX: 300, clientY: 200 }] : []
  for (const [type, clientX] of [
    ['touchstart', 5],
    ['touchmove', 50],
    ['touchmove', 300],
    ['touchend', 300],
  ] as const) {
    const changedTouches = [{ clientX, clientY: 5 }]
    const touches = type === 'touchend' ? [] : [...others, ...changedTouches]
    area?.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { touches, changedTouches }))
  }
  await new Promise(resolve => setTimeout(resolve, 300))
  expect([mayLeave.mock.calls.length, navigator.routes.length]).toEqual([asked, 2])
})
