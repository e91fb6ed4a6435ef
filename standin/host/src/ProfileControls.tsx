import { useState } from 'react'
import type { Phone } from './Phone.ts'
import { store } from './store.ts'

const key = 'VLUserDefaults_Key_DebugToolsManageCache'

/** The host's own tools for developers, to which the module leads where they are on. */
export function ProfileControls({ phone }: { phone: Phone }) {
  const [isOn, setIsOn] = useState(Object(store.get(key)).showDebugTools === true)
  const change = (showDebugTools: boolean) => {
    store.set(key, { showDebugTools })
    setIsOn(showDebugTools)
    phone.restart()
  }
  return (
    <label>
      <input type="checkbox" checked={isOn} onChange={event => change(event.target.checked)} />
      Debug tools
    </label>
  )
}
