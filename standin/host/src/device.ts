import { uniqueId } from '../../uniqueId.ts'
import { store } from './store.ts'

const key = 'loadPublicData'

/** What a host tells of itself and its phone. Every phone has a "udid" of its own. */
export function publicData(): { host: string; requestPublicHeaders: Record<string, string> } {
  const known = Object(store.get(key))
  if (known.requestPublicHeaders) return known
  const data = {
    host: 'app.velmo.example',
    requestPublicHeaders: {
      release: '8.2.0',
      device: 'Stand-in phone',
      udid: uniqueId(),
      osVersion: '14',
    },
  }
  store.set(key, data)
  return data
}

/** Tells the back end which phone asks, so that a bad network can be that of one phone. */
export const phoneHeader = () => ({ udid: publicData().requestPublicHeaders.udid ?? '' })
