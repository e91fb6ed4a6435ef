import { useState } from 'react'
import type { HostBridge } from './HostBridge.ts'
import type { Phone } from './Phone.ts'

const key = 'start'

/** The pages at which a host can start the module. */
const starts: Record<string, unknown> = {
  home: '/page_home',
  'home, from a launch picture': { path: '/page_home', id: 'launch-1' },
  'launch web page': { path: '/page_webview', url: 'https://h5.velmo.example/launch', id: 'launch-2' },
  'course enrolment': { path: '/page_course_enrollment', url: '7001', id: 'launch-3' },
  'no page': { path: '' },
}

const chosen = () => localStorage.getItem(key) ?? 'home'

/** Names the page to show as soon as the module can be called. */
export function serveStart(bridge: HostBridge): void {
  bridge.serve('velmoStudent.System', {
    ready: () => {
      void bridge.call('velmoStudent.Route', 'setInitRoute', starts[chosen()]).catch(() => {})
    },
  })
}

export function StartControls({ bridge, phone }: { bridge: HostBridge; phone: Phone }) {
  const [name, setName] = useState(chosen)
  const choose = (next: string) => {
    localStorage.setItem(key, next)
    setName(next)
    phone.restart()
  }
  return (
    <>
      <label>
        Start at
        <select value={name} onChange={event => choose(event.target.value)}>
          {Object.keys(starts).map(each => (
            <option key={each}>{each}</option>
          ))}
        </select>
      </label>
      <button type="button" onClick={() => void bridge.tell('velmoStudent.Route', 'onDestroy')}>
        Close module
      </button>
    </>
  )
}
