import { useSyncExternalStore } from 'react'
import styles from './App.module.css'
import { DubControls } from './DubControls.tsx'
import { EventControls } from './EventControls.tsx'
import { SpeechControls } from './evaluate/SpeechControls.tsx'
import type { SpeechSettings } from './evaluate/SpeechSettings.ts'
import type { HostBridge } from './HostBridge.ts'
import { NetworkControls } from './NetworkControls.tsx'
import { models, type Phone, type SystemName } from './Phone.ts'
import { ProfileControls } from './ProfileControls.tsx'
import { PupilControls } from './PupilControls.tsx'
import { filesAddress } from './phoneFiles.ts'
import { StartControls } from './StartControls.tsx'
import { StatusBar } from './StatusBar.tsx'
import { WebViews } from './WebViews.tsx'

interface Props {
  phone: Phone
  bridge: HostBridge
  speech: SpeechSettings
  moduleOrigin: string
}

const usePhone = (phone: Phone) => useSyncExternalStore(phone.subscribe, () => phone.state)

/** The page of the module to show: another one can be named in the address, for trying out parts alone. */
const modulePage = new URLSearchParams(location.search).get('page') ?? 'index.html'

export function App(props: Props) {
  return (
    <div className={styles.desk}>
      <Controls {...props} />
      <PhoneView {...props} />
      <Reports phone={props.phone} />
    </div>
  )
}

function PhoneView({ phone, bridge, moduleOrigin }: Props) {
  const { system, model, landscape, toasts, nativePage, run, statusBarIcons, systemBars } = usePhone(phone)
  const [width, height] = landscape ? [model.height, model.width] : [model.width, model.height]
  const address = new URL(modulePage, moduleOrigin)
  address.searchParams.set('system', system)
  address.searchParams.set('files', filesAddress)
  address.searchParams.set('safeArea', model.safeArea.join())
  return (
    <div className={styles.phone} style={{ width, height }}>
      <iframe
        key={run}
        title="module"
        className={styles.module}
        src={address.href}
        allow="autoplay; microphone; fullscreen; clipboard-write"
        ref={frame => {
          // Drawing the phone again takes the frame off and puts it on: calls under way go on.
          if (frame) bridge.connect(frame.contentWindow)
        }}
      />
      <WebViews />
      {systemBars && <StatusBar model={model} icons={statusBarIcons} />}
      {nativePage && (
        <section className={styles.nativePage} aria-label="native page">
          <button type="button" onClick={nativePage.close}>
            ‹ Back
          </button>
          <h1>{nativePage.name}</h1>
          <pre>{JSON.stringify(nativePage.args, null, 2)}</pre>
          {nativePage.actions.map(({ label, run: act }) => (
            <button
              key={label}
              type="button"
              onClick={() => {
                act()
                nativePage.close()
              }}
            >
              {label}
            </button>
          ))}
        </section>
      )}
      <div className={styles.toasts} aria-live="polite">
        {toasts.map(toast => (
          <p key={toast.id}>{toast.text}</p>
        ))}
      </div>
    </div>
  )
}

function Reports({ phone }: Pick<Props, 'phone'>) {
  const { reports } = usePhone(phone)
  return (
    <section className={styles.reports}>
      <h1>Reports</h1>
      {reports.map(({ id, name, args }) => (
        <details key={id}>
          <summary>
            {name} {String(Object(args).eventKey ?? Object(args).path ?? Object(args).errorCode ?? '')}
          </summary>
          <pre>{JSON.stringify(args, null, 2)}</pre>
        </details>
      ))}
    </section>
  )
}

function Controls({ phone, bridge, speech }: Props) {
  const { system, model } = usePhone(phone)
  const back = () => void bridge.tell('velmoStudent.System', 'back')
  return (
    <nav className={styles.controls}>
      <h1>Stand-in host</h1>
      <label>
        System
        <select value={system} onChange={event => phone.choose(event.target.value as SystemName, model)}>
          <option value="android">Android</option>
          <option value="ios">iOS</option>
        </select>
      </label>
      <label>
        Size
        <select
          value={model.name}
          onChange={event =>
            phone.choose(system, models.find(each => each.name === event.target.value) ?? model)
          }
        >
          {models.map(each => (
            <option key={each.name}>{each.name}</option>
          ))}
        </select>
      </label>
      <button type="button" onClick={back}>
        System back
      </button>
      <button type="button" onClick={() => phone.restart()}>
        Restart module
      </button>
      <PupilControls bridge={bridge} />
      <StartControls bridge={bridge} phone={phone} />
      <NetworkControls />
      <EventControls bridge={bridge} />
      <SpeechControls settings={speech} />
      <DubControls />
      <ProfileControls phone={phone} />
    </nav>
  )
}
