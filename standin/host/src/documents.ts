import type { HostBridge } from './HostBridge.ts'

/** Where an iOS app keeps its documents; the middle part changes with every update of the app. */
const folder = '/private/var/mobile/Containers/Data/Application/5A1C0E7D/Documents'

export function serveDocuments(bridge: HostBridge): void {
  bridge.serve('velmoStudent.System', { documentsDirectory: () => folder })
}
