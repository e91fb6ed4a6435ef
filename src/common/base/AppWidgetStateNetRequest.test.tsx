import { createRoot } from 'react-dom/client'
import { expect, test } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { UserData } from '@/publicModel/UserData.ts'
import { KeepAliveTabs } from '@/toolkit/KeepAliveTabs.tsx'
import { Navigator } from '@/toolkit/Navigator.ts'
import { NavigatorView } from '@/toolkit/NavigatorView.tsx'
import { PageRoute } from '@/toolkit/Route.ts'
import { AppWidget } from './AppWidget.ts'
import { AppWidgetStateNetRequest } from './AppWidgetStateNetRequest.tsx'
import { AppWidgetStateRouteAware } from './AppWidgetStateRouteAware.ts'
import { comeBackToApp } from './fixtures/comeBackToApp.ts'
import { logIn } from './fixtures/logIn.ts'
import { showScreen } from './fixtures/showScreen.tsx'
import { PupilRoutes } from './PupilRoutes.ts'

class ListState extends AppWidgetStateNetRequest<AppWidget> {
  override initState() {
    super.initState()
    this.loadAgain()
  }

  override loadAgain() {
    this.postTask(new VLDioRequestTask({ path: '/list' }))
      .then(() => this.showMessageDialog('Read me'))
      .catch(() => {})
  }

  /** The list is another one for each pupil. */
  override userDataChangedHandle(pupil: UserData | null) {
    if (!pupil) this.loadAgain()
    return false
  }

  override widgetOfContent() {
    return null
  }
}

class List extends AppWidget {
  readonly state = new ListState()
  createState() {
    return this.state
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

class TabsState extends AppWidgetStateRouteAware<AppWidget> {
  private current = 0

  override build() {
    return (
      <>
        <button type="button" onClick={() => this.setState(() => (this.current = 1 - this.current))}>
          Other tab
        </button>
        <KeepAliveTabs current={this.current} pages={[new List().toElement(), null]} />
      </>
    )
  }
}

class Tabs extends AppWidget {
  createState() {
    return new TabsState()
  }
}

test.each(['another screen', 'another tab'])(
  'behind %s a screen says nothing and loads nothing, and is up to date on the way back',
  async place => {
    const host = new FakeHost()
    logIn('1')
    let refuse = () => {}
    const refusal = { state: 30, note: 'Refused' }
    host.backend = () => new Promise(resolve => (refuse = () => resolve(refusal)))
    const { navigator, tap, shows, hides, view } = showScreen(new Tabs())
    const loads = () => host.bodiesOf('/list').length
    await expect.poll(loads).toBe(1)
    const isScreen = place === 'another screen'
    if (isScreen) void navigator.push(new PageRoute(() => null))
    else await tap('Other tab')
    refuse()
    comeBackToApp()
    await new Promise(resolve => setTimeout(resolve, 50))
    expect([loads(), host.toasts, view.querySelector('[role=dialog]')]).toEqual([1, [], null])
    if (isScreen) await navigator.maybePop()
    else await tap('Other tab')
    await shows('Read me')
    await expect.poll(loads).toBe(2)
    await tap('确定')
    await hides('Read me')
    refuse()
    await expect.poll(() => host.toasts).toEqual(['Refused'])
  },
)

test('on the first screen, which stays, nothing that waits for one pupil is shown to the next', async () => {
  const host = new FakeHost()
  let reply = () => {}
  host.backend = () => new Promise(resolve => (reply = () => resolve({ state: 11 })))
  logIn('1')
  const { navigator, tap, view } = showScreen(new Tabs())
  if (navigator.current) PupilRoutes.release(navigator.current)
  await expect.poll(() => host.bodiesOf('/list').length).toBe(1)
  await tap('Other tab')
  reply()
  await new Promise(resolve => setTimeout(resolve, 50))
  logIn('2')
  await tap('Other tab')
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(view.querySelector('[role=dialog]')).toBe(null)
})

test('a screen whose pupil has to log in again loads nothing by itself before, and is up to date after', async () => {
  const host = new FakeHost()
  host.backend = () => ({ state: 22 })
  logIn('1')
  const list = new List()
  const { navigator } = showScreen(list)
  await expect.poll(() => host.toasts).toEqual(['请重新登陆'])
  comeBackToApp()
  void navigator.push(new PageRoute(() => null))
  list.state.loadAgain()
  await new Promise(resolve => setTimeout(resolve, 50))
  expect([host.bodiesOf('/list').length, host.callsOf('nativePath').length]).toEqual([1, 1])
  await navigator.maybePop()
  host.backend = () => ({ state: 11 })
  logIn('1')
  await expect.poll(() => host.bodiesOf('/list').length).toBe(2)
})
