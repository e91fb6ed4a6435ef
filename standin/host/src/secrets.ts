import type { HostBridge } from './HostBridge.ts'

const key = 'keystore'

const read = (): string[] => JSON.parse(localStorage.getItem(key) ?? '[]')

/**
 * Stands for the secure key storage of a phone, which this page does not have: the module gets a reference in
 * place of a text, and only this host can turn it back.
 */
export function serveSecrets(bridge: HostBridge): void {
  bridge.serve('velmoStudent.System', {
    protect: text => {
      const known = read().filter(each => each !== text)
      localStorage.setItem(key, JSON.stringify([...known, text]))
      return String(known.length)
    },
    reveal: reference => read()[Number(reference)] ?? null,
  })
}
