import { useSyncExternalStore } from 'react'
import { type SpeechSettings, type SpeechTrouble, speechTroubles } from './SpeechSettings.ts'

/** Lets people choose how the speech engines behave. */
export function SpeechControls({ settings }: { settings: SpeechSettings }) {
  const { trouble, score, words } = useSyncExternalStore(settings.subscribe, () => settings.state)
  return (
    <>
      <label>
        Speech engines
        <select
          value={trouble}
          onChange={event => settings.change({ trouble: event.target.value as SpeechTrouble })}
        >
          {Object.entries(speechTroubles).map(([value, text]) => (
            <option key={value} value={value}>
              {text}
            </option>
          ))}
        </select>
      </label>
      <label>
        Score of every reading
        <input
          type="number"
          min={0}
          max={100}
          placeholder="varies by word"
          value={score ?? ''}
          onChange={event =>
            settings.change({ score: event.target.value ? Number(event.target.value) : null })
          }
        />
      </label>
      <label>
        Scores of single words
        <input
          placeholder="apple 45, pear 70"
          value={words}
          onChange={event => settings.change({ words: event.target.value })}
        />
      </label>
    </>
  )
}
