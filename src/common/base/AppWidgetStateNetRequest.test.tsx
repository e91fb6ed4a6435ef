import { createRoot } from 'react-dom/client'
import { expect, test } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { Navigator } from '@/toolkit/Navigator.ts'
import { NavigatorView } from '@/toolkit/NavigatorView.tsx'
import { PageRoute } from '@/toolkit/Route.ts'
import { AppWidget } from './AppWidget.ts'
import { AppWidgetStateNetRequest } from './AppWidgetStateNetRequest.tsx'

class ListState extends AppWidgetStateNetRequest<AppWidget> {
  override initState() {
    super.initState()
    this.postTask(new VLDioRequestTask({ path: '/list' })).catch(() => {})
  }

  override widgetOfContent() {
    return null
  }
}

class List extends AppWidget {
  createState() {
    return new ListState()
  }
}

test('a screen that is taken away from below another one loads no further', async () => {
  const host = new FakeHost({ request: () => new Promise(() => {}) })
  const navigator = new Navigator()
  void navigator.push(new PageRoute(() => null))
  void new List().beingPush({ navigator, route: null })
  const root = createRoot(document.createElement('div'))
  root.render(<NavigatorView navigator={navigator} errorView={() => null} />)
  await expect.poll(() => host.callsOf('velmoStudent.Http request').length).toBe(1)
  const list = navigator.routes.at(-1)
  void navigator.push(new PageRoute(() => null))
  if (list) navigator.removeRoute(list)
  await expect.poll(() => host.callsOf('velmoStudent.Http cancel').length).toBe(1)
  root.unmount()
})
