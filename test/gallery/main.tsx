import { startApp } from '@/app/startApp.tsx'
import { RouteObserverUtil } from '@/plugins/base_kit/base/widgets/RouteObserverUtil.ts'
import { PageRoute, type RouteBuilder } from '@/toolkit/Route.ts'

/** Each file of `samples` exports views by name: parts of the kit, to be looked at and tapped alone. */
const files = import.meta.glob<Record<string, RouteBuilder>>('./samples/*.tsx')

async function load(): Promise<Record<string, RouteBuilder>> {
  const all = await Promise.all(Object.values(files).map(file => file()))
  return Object.assign({}, ...all)
}

const listOf =
  (samples: Record<string, RouteBuilder>): RouteBuilder =>
  ({ navigator }) => (
    <ul style={{ padding: 40, overflow: 'auto', height: '100%' }}>
      {Object.entries(samples).map(([name, sample]) => (
        <li key={name}>
          <button
            type="button"
            onClick={() => void navigator.push(new PageRoute(sample, { settings: { name } }))}
          >
            {name}
          </button>
        </li>
      ))}
    </ul>
  )

// Samples import what this file brings along, so it must not wait for them itself.
void load().then(samples => {
  const named = samples[new URLSearchParams(location.search).get('sample') ?? '']
  startApp(named ?? listOf(samples), {
    observers: [RouteObserverUtil.routeObserver],
    onError: error => console.error(error),
  })
})
