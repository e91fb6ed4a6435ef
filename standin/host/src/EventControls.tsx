import { useState } from 'react'
import type { HostBridge } from './HostBridge.ts'

/** The events that the host sends, each with an example of what it tells. */
const events: Record<string, unknown> = {
  userDataChanged: { event: 'loginSuccess' },
  finishTask: { itemId: '1' },
  finishExam: null,
  finishItem: { groupId: '1' },
  finishCourseTask: null,
  wordDownloadSuccess: { bookId: '1' },
  resourceDownloadSuccess: '1',
  saveWordError: {
    itemId: '1',
    data: { source: 1, partUpdate: false, falliblePoints: { words: ['apple'] } },
  },
  addAccountSuccess: null,
  clearEngineState: null,
  onBackPressed: null,
  check_route_stack: null,
}

/** Sends the module what a host would tell it. */
export function EventControls({ bridge }: { bridge: HostBridge }) {
  const [name, setName] = useState('userDataChanged')
  const [answer, setAnswer] = useState('')
  const send = (form: FormData) => {
    bridge
      .call('velmoStudent.Method', name, JSON.parse(String(form.get('arguments'))))
      .then(value => setAnswer(`Answer: ${JSON.stringify(value)}`))
      .catch(error => setAnswer(String(error)))
  }
  return (
    <form action={send}>
      <label>
        Event of the host
        <select value={name} onChange={event => setName(event.target.value)}>
          {Object.keys(events).map(each => (
            <option key={each}>{each}</option>
          ))}
        </select>
      </label>
      <label>
        Arguments
        <textarea key={name} name="arguments" rows={3} defaultValue={JSON.stringify(events[name])} />
      </label>
      <button type="submit">Send</button>
      <output>{answer}</output>
    </form>
  )
}
