import { fromBase64 } from '@/platform/base64.ts'
import type { HostBridge } from './HostBridge.ts'

/** Under this address the phone's files are served by their paths. */
export const filesAddress = `${location.origin}/files`

/** The middle part of an iOS folder changes with every update of the app. */
export const documentsFolder = '/private/var/mobile/Containers/Data/Application/5A1C0E7D/Documents'

export const androidFolder = '/data/user/0/example.velmo/files'

export async function keepFile(path: string, content: Blob): Promise<void> {
  await fetch(filesAddress + path, { method: 'PUT', body: content })
}

/** Reads a file of the phone, or one of the module's own, which only the module can open. */
export async function readFile(bridge: HostBridge, path: string): Promise<ArrayBuffer> {
  const kept = path.startsWith('/') ? await fetch(filesAddress + path) : null
  if (kept?.ok) return kept.arrayBuffer()
  const content = await bridge.call('velmoStudent.File', 'read', { path })
  if (typeof content !== 'string') throw new Error('There is no such file')
  return fromBase64(content).buffer
}
