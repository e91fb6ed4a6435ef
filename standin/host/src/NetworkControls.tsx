import { steerBackend } from './backend.ts'
import type { HostBridge } from './HostBridge.ts'
import { store } from './store.ts'

const always = 1e9

const networks: Record<string, object> = {
  Good: { times: 0 },
  'Slow (3 s)': { times: always, delay: 3000 },
  'Very slow (15 s)': { times: always, delay: 15_000 },
  None: { times: always, drop: true },
  'Error 500': { times: always, status: 500 },
  'Wi-Fi log-in page': { times: always, raw: '<html><title>Free Wi-Fi</title></html>' },
  'Half a reply': { times: always, raw: '{"state": 11, "data": {"na' },
}

async function choose(name: string) {
  await steerBackend('trouble', { times: 0 })
  if (name !== 'Good') await steerBackend('trouble', networks[name] ?? {})
}

const endSession = () => {
  const { sessionId } = Object(store.get('UserData_Student_VelMo'))
  void steerBackend('endSession', { sessionId })
}

let connection = 'wifi'

export function serveNetworkType(bridge: HostBridge): void {
  bridge.serve('velmoStudent.Method', { getNetworkType: () => connection })
}

/** How the phone is connected, and how the back end answers it. */
export function NetworkControls() {
  return (
    <>
      <label>
        Network
        <select onChange={event => void choose(event.target.value)}>
          {Object.keys(networks).map(name => (
            <option key={name}>{name}</option>
          ))}
        </select>
      </label>
      <label>
        Connection
        <select
          onChange={event => {
            connection = event.target.value
          }}
        >
          {['wifi', '5g', '4g', '3g', '2g', 'none'].map(name => (
            <option key={name}>{name}</option>
          ))}
        </select>
      </label>
      <button type="button" onClick={endSession}>
        End the pupil's session
      </button>
    </>
  )
}
