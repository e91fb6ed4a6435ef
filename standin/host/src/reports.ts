import type { HostBridge, HostChannel } from './HostBridge.ts'
import type { Phone } from './Phone.ts'

const names = ['reportEvent', 'reportError', 'reportOralEvaluate', 'reportCrashError', 'addPagePath']

/** Shows what the module reports beside the phone. */
export function serveReports(bridge: HostBridge, phone: Phone): void {
  const methods: HostChannel = Object.fromEntries(
    names.map(name => [name, (args: unknown) => phone.report(name, args)]),
  )
  bridge.serve('velmoStudent.Method', methods)
}
