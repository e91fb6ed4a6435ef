import type { HostBridge } from './HostBridge.ts'
import { store } from './store.ts'

/** Lists the files that were uploaded for each practised item, until the module has reported the unused ones. */
export function serveUploadedFiles(bridge: HostBridge): void {
  bridge.serve('velmoStudent.Method', {
    ossFileClear: args => {
      const { action, itemId, ossURLs } = Object(args)
      const key = `uploadedFiles ${itemId}`
      const known = store.get(key)
      const urls = Array.isArray(known) ? known : []
      if (action === 'add') store.set(key, [...urls, ...ossURLs])
      if (action === 'remove') store.set(key, null)
      return { data: { itemId, ossURLs: urls }, error: null }
    },
  })
}
