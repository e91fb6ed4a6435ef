import type { HostBridge } from './HostBridge.ts'
import type { Phone } from './Phone.ts'
import { store } from './store.ts'

const levels: Record<string, 'debug' | 'info' | 'warn' | 'error'> = {
  D: 'debug',
  I: 'info',
  W: 'warn',
  E: 'error',
}

/** Toasts, logs, the key-value store and the orientation. */
export function serveBasePlugin(bridge: HostBridge, phone: Phone): void {
  const turn = (args: unknown) => phone.allowOrientations(Array.isArray(args) ? args.map(String) : [])
  bridge.onStart(() => phone.change({ systemBars: true }))
  bridge.serve('flutter_vlBaseMC_plugin', {
    toast: args => phone.toast(String(Object(args).content)),
    SendLog: args => {
      const { tag, log, traceStacks, logType } = Object(args)
      console[levels[logType] ?? 'log'](`[${tag}] ${log}`, traceStacks)
    },
    Cache: args => {
      const { cache, key, value } = Object(args)
      if (cache === 'get') return store.get(key)
      store.set(key, value)
      return true
    },
    allKey: () => store.keys(),
    setPreferredOrientations: turn,
  })
  bridge.serve('velmoStudent.System', { setPreferredOrientations: turn })
}
