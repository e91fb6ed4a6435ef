import { createRoot } from 'react-dom/client'
import { expect, test } from 'vitest'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { Navigator } from '@/toolkit/Navigator.ts'
import { NavigatorView } from '@/toolkit/NavigatorView.tsx'
import { PageRoute } from '@/toolkit/Route.ts'
import { PupilRoutes } from './PupilRoutes.ts'

class AnswerState extends AppWidgetStateNetRequest<Answer> {
  override widgetOfContent() {
    return null
  }

  handIn = () => this.postTask(new VLDioRequestTask({ path: '/answer', data: {} }))
}

class Answer extends AppWidget {
  readonly state = new AnswerState()
  createState() {
    return this.state
  }
}

test('an exercise ends with its pupil, and its answers never go under another name', async () => {
  const host = new FakeHost()
  const sent: string[] = []
  host.backend = path => {
    sent.push(path)
    return { state: 11, data: null }
  }
  logIn('1')
  const navigator = new Navigator([PupilRoutes.observer])
  const watch = PupilRoutes.watch(navigator)
  void navigator.push(new PageRoute(() => null))
  const page = new Answer()
  const closed = page.beingPush({ navigator, route: null })
  const root = createRoot(document.createElement('div'))
  root.render(<NavigatorView navigator={navigator} errorView={() => null} />)
  await expect.poll(() => page.state.mounted).toBe(true)

  UserData.refreshLoggedUserData(null)
  logIn('1')
  await page.state.handIn()
  expect([sent, navigator.routes.length]).toEqual([['/answer'], 2])

  logIn('2')
  await expect(page.state.handIn()).rejects.toMatchObject({ kind: 'cancel' })
  await closed
  expect([sent, navigator.routes.length]).toEqual([['/answer'], 1])
  watch.unsubscribe()
  root.unmount()
})

test('a screen whose code comes late does not open for the next pupil', async () => {
  new FakeHost()
  logIn('1')
  const navigator = new Navigator([PupilRoutes.observer])
  const first = new PageRoute(() => null)
  void navigator.push(first)
  const opened = openScreen({ navigator, route: first }, async () => {
    logIn('2')
    return new Answer()
  })
  expect(await opened).toBeNull()
  expect(navigator.routes).toEqual([first])
})
