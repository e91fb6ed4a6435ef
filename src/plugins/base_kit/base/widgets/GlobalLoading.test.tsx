import { createRoot } from 'react-dom/client'
import { expect, onTestFinished, test } from 'vitest'
import { ScopeContext } from '@/toolkit/BuildContext.ts'
import { Navigator } from '@/toolkit/Navigator.ts'
import { NavigatorView } from '@/toolkit/NavigatorView.tsx'
import { PageRoute } from '@/toolkit/Route.ts'
import { GlobalLoading, GlobalLoadingView } from './GlobalLoading.tsx'

const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time))

test('the loading layer takes taps at once, but is only drawn for what takes long', async () => {
  const navigator = new Navigator([])
  let taps = 0
  void navigator.push(new PageRoute(() => <button type="button" onClick={() => taps++} />))
  const view = document.createElement('div')
  document.body.append(view)
  const root = createRoot(view)
  root.render(
    <ScopeContext value={{ navigator, route: null }}>
      <NavigatorView navigator={navigator} errorView={() => null} />
      <GlobalLoadingView />
    </ScopeContext>,
  )
  onTestFinished(() => {
    root.unmount()
    view.remove()
  })
  const tap = () => {
    const button = view.querySelector('[data-route] button')
    button?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
    button?.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1 }))
    return taps
  }
  const layer = () => view.querySelector('[aria-label=加载中]')
  // The screen takes no taps until it has come to rest.
  await expect.poll(tap).toBe(1)

  const release = GlobalLoading.show()
  expect(tap()).toBe(1)
  await wait(50)
  expect(layer()).toBeNull()
  release()
  expect(tap()).toBe(2)
  await wait(250)
  expect(layer()).toBeNull()

  const releaseLate = GlobalLoading.show()
  await expect.poll(layer).toBeTruthy()
  releaseLate()
  // The next request follows at once.
  const releaseNext = GlobalLoading.show()
  expect(layer()).toBeTruthy()
  releaseNext()
  await expect.poll(layer).toBeNull()
})
