import type { HostBridge } from './HostBridge.ts'

const key = 'keystore'

const read = (): string[] => JSON.parse(localStorage.getItem(key) ?? '[]')

/** A reference to the text, which only this host can turn back. */
export function protect(text: unknown): string {
  const known = read()
  const texts = known.includes(String(text)) ? known : [...known, String(text)]
  localStorage.setItem(key, JSON.stringify(texts))
  return String(texts.indexOf(String(text)))
}

/** Stands for the secure key storage of a phone, which this page does not have. */
export function serveSecrets(bridge: HostBridge): void {
  bridge.serve('velmoStudent.System', { protect, reveal: reference => read()[Number(reference)] ?? null })
}
