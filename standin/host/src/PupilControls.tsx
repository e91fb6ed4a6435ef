import { useState } from 'react'
import { logIn, pupils } from '../../backend/pupils.ts'
import type { HostBridge } from './HostBridge.ts'
import { becomePupil, userKey } from './samplePupil.ts'
import { store } from './store.ts'

/** Logs in as one of the sample pupils, or out. */
export function PupilControls({ bridge }: { bridge: HostBridge }) {
  const [id, setId] = useState(String(Object(store.get(userKey)).id ?? ''))
  const choose = (chosen: string) => {
    const pupil = Object.values(pupils).find(each => each.id === chosen)
    setId(chosen)
    void becomePupil(bridge, pupil ? logIn(pupil) : null)
  }
  return (
    <label>
      Log in as
      <select value={id} onChange={event => choose(event.target.value)}>
        <option value="">nobody</option>
        {Object.entries(pupils).map(([kind, pupil]) => (
          <option key={kind} value={pupil.id}>
            {pupil.realName} ({kind})
          </option>
        ))}
      </select>
    </label>
  )
}
