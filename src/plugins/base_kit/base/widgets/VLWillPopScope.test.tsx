import { createRoot } from 'react-dom/client'
import { expect, test, vi } from 'vitest'
import { Navigator } from '@/toolkit/Navigator.ts'
import { NavigatorView } from '@/toolkit/NavigatorView.tsx'
import { PageRoute } from '@/toolkit/Route.ts'
import { VLWillPopScope } from './VLWillPopScope.tsx'

test('a screen asks before it is left from the moment in which it is there', async () => {
  const navigator = new Navigator()
  void navigator.push(new PageRoute(() => null))
  const mayLeave = vi.fn(() => false)
  void navigator.push(new PageRoute(() => <VLWillPopScope onWillPop={mayLeave}>exercise</VLWillPopScope>))
  const root = createRoot(document.createElement('div'))
  root.render(<NavigatorView navigator={navigator} errorView={() => null} />)
  await navigator.maybePop()
  expect(mayLeave).toHaveBeenCalledOnce()
  expect(navigator.routes.length).toBe(2)
  root.unmount()
})
