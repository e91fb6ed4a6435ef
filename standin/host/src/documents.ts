import type { HostBridge } from './HostBridge.ts'
import { documentsFolder } from './phoneFiles.ts'

export function serveDocuments(bridge: HostBridge): void {
  bridge.serve('velmoStudent.System', { documentsDirectory: () => documentsFolder })
}
