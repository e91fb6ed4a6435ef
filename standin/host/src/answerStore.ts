import type { HostBridge } from './HostBridge.ts'
import { store } from './store.ts'

const documentKey = (args: unknown) => {
  const { infoUrl, userId } = Object(args)
  return `answerDocument ${userId} ${infoUrl}`
}

/** Keeps answers on the phone: whole documents by their address, and single answers by their own id. */
export function serveAnswerStore(bridge: HostBridge): void {
  bridge.serve('flutter_vlBaseMC_plugin', {
    getDataByInfoURL: args => ({ data: store.get(documentKey(args)), error: null }),
    setDataByInfoURL: args => {
      // Kept as text, as in the database of an app.
      store.set(documentKey(args), JSON.stringify(Object(args).data))
      return { data: true, error: null }
    },
    AnswerData: args => {
      const { type, answerId, userId, data } = Object(args)
      const key = `answer ${userId} ${answerId}`
      if (type === 'select') return { data: store.get(key), error: null }
      store.set(key, data)
      return { data: true, error: null }
    },
  })
}
