/*
 * Provokes three failures, in a widget's dispose, in a render and in an effect, inside a
 * NavigatorView wrapped by LastBoundary. After each stage the text on the page and the list of
 * begun pages show whether the rest is still drawn and updated.
 */
import { type ReactNode, useEffect } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, test } from 'vitest'
import { LastBoundary } from './ErrorBoundary.tsx'
import { Navigator } from './Navigator.ts'
import { NavigatorView } from './NavigatorView.tsx'
import { OverlayEntry } from './Overlay.ts'
import { PageRoute } from './Route.ts'
import { StatefulWidget, WidgetState } from './Widget.tsx'

class LeavingState extends WidgetState {
  override build() {
    return 'leaving'
  }
  override dispose() {
    throw new Error('while it leaves')
  }
}

class Leaving extends StatefulWidget {
  /**
   * Held in a field so that the test can read `mounted` on the state it hands out through
   * createState.
   */
  readonly state = new LeavingState()
  createState() {
    return this.state
  }
}

const begun: string[] = []

function Page({ name }: { name: string }) {
  // Told from an effect, so a name appears only once the page is mounted and its effects have run.
  useEffect(() => void begun.push(name), [name])
  return name
}

function Failing(): ReactNode {
  throw new Error('while it is drawn')
}

function FailingLater() {
  useEffect(() => {
    throw new Error('afterwards')
  }, [])
  return null
}

test('a view that fails outside all screens is told of once, and everything else goes on', async () => {
  const errors: string[] = []
  const navigator = new Navigator()
  const push = (view: ReactNode) => void navigator.push(new PageRoute(() => view, { animated: false }))
  push(<Page name="home" />)
  const place = document.createElement('div')
  const root = createRoot(place)
  const shows = (text: string) => expect.poll(() => place.textContent).toBe(text)
  root.render(
    <LastBoundary onError={error => errors.push(Object(error).message)}>
      <NavigatorView navigator={navigator} errorView={() => 'failed'} />
    </LastBoundary>,
  )
  await expect.poll(() => begun).toEqual(['home'])

  const leaving = new Leaving()
  push(leaving.toElement())
  // The home page stays mounted under the new one, so textContent holds both.
  await shows('homeleaving')
  navigator.pop()
  await shows('home')
  expect(leaving.state.mounted).toBe(false)

  const loading = new OverlayEntry(() => 'loading')
  navigator.overlay.insert(loading)
  await shows('homeloading')
  const failing = (
    <>
      <Failing />
      <FailingLater />
    </>
  )
  navigator.overlay.insert(new OverlayEntry(() => failing))
  await expect.poll(() => errors).toEqual(['while it leaves', 'while it is drawn', 'afterwards'])
  // Taking away an older entry shows that the overlay still redraws after the failures beside it.
  loading.remove()
  await shows('home')

  push(<Page name="next" />)
  // A second 'home' here would mean that the errors had made the home page mount anew.
  await expect.poll(() => begun).toEqual(['home', 'next'])
  expect(errors.length).toBe(3)
  root.unmount()
})
