import { mixing } from './mergeAudio.ts'
import { androidFolder, documentsFolder, filesAddress } from './phoneFiles.ts'

/** As a phone does that runs out of room. */
const clearRecordings = () => {
  for (const folder of [androidFolder, documentsFolder]) {
    void fetch(`${filesAddress}${folder}/recordings`, { method: 'DELETE' })
  }
}

/** What can go wrong with a dub. */
export function DubControls() {
  return (
    <>
      <label>
        Mixing sounds
        <select
          onChange={event => {
            mixing.fails = event.target.value === 'fails'
          }}
        >
          <option>works</option>
          <option>fails</option>
        </select>
      </label>
      <button type="button" onClick={clearRecordings}>
        Clear away the recordings
      </button>
    </>
  )
}
